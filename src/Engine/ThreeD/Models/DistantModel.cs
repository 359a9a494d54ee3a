using System.Numerics;

namespace Klavern.Engine;

/// <summary>Where the picture of a distant model shows a piece: left, top, width and height in shares.</summary>
/// <param name="Part">Of the piece's mesh, and which of its materials.</param>
/// <param name="HasHoles">Hair and the like, whose gaps must stay open.</param>
public readonly record struct DistantPiece(SkinnedRenderer Renderer, int Part, Vector4 Area, bool HasHoles);

/// <summary>
/// The lowest level of detail of a model of many pieces: one mesh, drawn in one go with one picture. The picture is painted from the materials of the
/// pieces themselves, and anew when one of them changes.
/// </summary>
public sealed class DistantModel : Renderer
{
    private readonly DistantPiece[] _pieces;
    private readonly Material _solid = new("Distant"), _cards = new("DistantCards") { IsTwoSided = true };
    private readonly (int Width, int Height) _size;
    private SkinnedModel? _model;
    private RenderTexture? _picture;
    private int _paintedState;

    /// <param name="mesh">
    /// Its texture places lead into the pieces' areas of the picture. The first part is solid, the second what shows both
    /// its sides.
    /// </param>
    public DistantModel(Mesh mesh, (int Width, int Height) pictureSize, params DistantPiece[] pieces)
    {
        (Mesh, _size, _pieces) = (mesh, pictureSize, pieces);
        Materials = [_solid, _cards];
        Shadows = ShadowCasting.Off;
    }

    public Mesh Mesh { get; }

    private SkinnedModel? Model => _model is { IsAlive: true } ? _model : _model = Node.GetComponentInParent<SkinnedModel>();

    public override Ball Bounds => Model?.Bounds ?? default;

    internal override ShaderForm Form => ShaderForm.Skinned;
    internal override Mesh? DrawnMesh => Model == null ? null : Mesh;
    internal override void Place(ShaderProgram program) => Model!.SendBones(program);

    internal override void PrepareToDraw()
    {
        int state = 17;
        foreach (var piece in _pieces) state = HashCode.Combine(state, piece.Renderer.Materials[piece.Part].State);
        if (_picture != null && state == _paintedState) return;
        _paintedState = state;
        Paint(_picture ??= new RenderTexture(_size.Width, _size.Height, hasDepth: false));
        _solid.MainTexture = _cards.MainTexture = _picture;
    }

    private void Paint(RenderTexture picture)
    {
        SurfacePainter.Paint(picture, _pieces.Where(piece => !piece.HasHoles), clears: true);
        SurfacePainter.FillGaps(picture);
        SurfacePainter.Paint(picture, _pieces.Where(piece => piece.HasHoles), clears: false);
    }

    protected override void OnDestroyed() => _picture?.Dispose();
}
