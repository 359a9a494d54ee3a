namespace Klavern.Engine;

/// <summary>Draws a stiff mesh where its node stands.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    public override Ball Bounds => Mesh?.Bounds.At(Node) ?? default;

    internal override ShaderForm Form => ShaderForm.Plain;
    internal override Mesh? DrawnMesh => Mesh;

    internal override void Place(ShaderProgram program) => program.Set(program.Model, Node.WorldMatrix);
}
