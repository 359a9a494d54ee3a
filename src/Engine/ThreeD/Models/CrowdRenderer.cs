/*
 * Fill packs the places into a vertex buffer and merges their bounds, and DrawPart then draws the
 * mesh once per entry. Place sets nothing, because the buffer already carries each position. The
 * renderer owns that buffer and frees it on a refill or when destroyed; the mesh is only borrowed.
 */
using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Instanced drawing: one mesh in many places with one draw call. The node itself stays at the origin.</summary>
public sealed class CrowdRenderer : Renderer
{
    private uint _buffer;
    private Mesh? _mesh;
    private Ball _bounds;
    private int _count;

    public override Ball Bounds => _bounds;

    internal override ShaderForm Form => ShaderForm.Instanced;
    internal override Mesh? DrawnMesh => _mesh;

    /// <summary>Sets the mesh and all its places anew.</summary>
    public unsafe void Fill(Mesh mesh, ReadOnlySpan<Matrix4x4> places)
    {
        FreeBuffer();
        _mesh = mesh;
        _count = places.Length;
        _bounds = default;
        var rows = new Vector4[places.Length * 3];
        for (int i = 0; i < places.Length; i++)
        {
            var m = places[i];
            // Each row gathers one column of the matrix, with the translation last; the fourth
            // column is left out, being 0, 0, 0, 1 for plain placements.
            rows[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            rows[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            rows[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
            // The length of the X axis stands for the whole scale, so places should scale evenly.
            float scale = new Vector3(m.M11, m.M12, m.M13).Length();
            _bounds = _bounds.With(new Ball(Vector3.Transform(mesh.Bounds.Center, m), mesh.Bounds.Radius * scale));
        }
        fixed (Vector4* data = rows) _buffer = Rlgl.LoadVertexBuffer(data, rows.Length * sizeof(Vector4), false);
    }

    internal override void Place(ShaderProgram program) { }

    internal override void DrawPart(Mesh mesh, int part) => mesh.DrawPartInstanced(part, _buffer, _count);

    protected override void OnDestroyed() => FreeBuffer();

    private void FreeBuffer()
    {
        if (_buffer != 0) Rlgl.UnloadVertexBuffer(_buffer);
        // Zero marks that nothing is held, so a second call frees nothing.
        _buffer = 0;
    }
}
