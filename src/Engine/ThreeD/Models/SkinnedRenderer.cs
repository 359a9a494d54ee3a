namespace Klavern.Engine;

/// <summary>Draws a mesh bent by the pose of the <see cref="SkinnedModel"/> on its node or above it.</summary>
public sealed class SkinnedRenderer : Renderer
{
    private SkinnedModel? _model;

    public Mesh? Mesh;

    public SkinnedModel? Model => _model is { IsAlive: true } ? _model : _model = Node.GetComponentInParent<SkinnedModel>();

    public override Ball Bounds => Model?.Bounds ?? default;

    internal override ShaderForm Form => ShaderForm.Skinned;
    internal override Mesh? DrawnMesh => Model == null ? null : Mesh;

    internal override void Place(ShaderProgram program) => Model!.SendBones(program);
}
