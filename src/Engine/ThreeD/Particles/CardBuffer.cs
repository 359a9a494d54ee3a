using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>One billboard as "vertex.glsl" reads it. With a streak it is drawn out that way instead of turned.</summary>
internal readonly record struct Card(Vector3 Place, float Size, Vector3 Streak, float Turn, Color Color);

/// <summary>A billboard batch: small pictures that face the camera, drawn all at once from a buffer that is filled anew for each drawing.</summary>
internal sealed class CardBuffer
{
    private static Mesh? _mesh;
    private uint _buffer;
    private int _capacity;

    public static Mesh Mesh => _mesh ??= new MeshBuilder()
        .Quad(new Vector3(-0.5f, -0.5f, 0), new Vector3(0.5f, -0.5f, 0), new Vector3(0.5f, 0.5f, 0), new Vector3(-0.5f, 0.5f, 0))
        .Build("card");

    public unsafe void Draw(ReadOnlySpan<Card> cards)
    {
        if (cards.IsEmpty) return;
        if (_capacity < cards.Length)
        {
            Free();
            _capacity = Math.Max(32, cards.Length * 2);
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * sizeof(Card), true);
        }
        fixed (Card* data = cards) Rlgl.UpdateVertexBuffer(_buffer, data, cards.Length * sizeof(Card), 0);
        Mesh.DrawPartInstanced(0, _buffer, cards.Length);
    }

    public void Free()
    {
        if (_buffer != 0) Rlgl.UnloadVertexBuffer(_buffer);
        _buffer = 0;
        _capacity = 0;
    }
}
