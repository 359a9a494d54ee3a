namespace Klavern.Engine;

/// <summary>Draws a rigid mesh where its node stands.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>How far its shader moves corners beyond the mesh.</summary>
    public float Margin;

    public override Ball Bounds => Mesh is { Bounds: var ball } ? (ball with { Radius = ball.Radius + Margin }).At(Node) : default;

    internal override ShaderForm Form => ShaderForm.Plain;
    internal override Mesh? DrawnMesh => Mesh;

    internal override void Place(ShaderProgram program) => program.Set(program.Model, Node.WorldMatrix);
}
