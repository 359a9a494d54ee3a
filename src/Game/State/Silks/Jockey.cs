namespace Klavern;

/// <summary>A rider. The skin names the picture of the face.</summary>
public sealed record Jockey(int Id, string Name, string Skin);
