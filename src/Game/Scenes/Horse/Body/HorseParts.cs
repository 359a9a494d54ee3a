namespace Klavern;

/// <summary>
/// Names of the pieces of the model, which are also the names of the nodes that show them.
/// Pieces that start with "J_", the cap, the saddle cloth and the tack come and go with the rider.
/// </summary>
public static class HorseParts
{
    public const string Body = "Body";
    public const string Mane = "Mane";
    public const string Tail = "Tail";
    public const string Eyes = "Eyes";

    /// <summary>The numbered saddle cloth.</summary>
    public const string Saddle = "Saddle";

    /// <summary>The saddle itself, girth, bridle, reins and stirrups, and what the rider carries: whip and goggles.</summary>
    public const string Tack = "Tack";

    /// <summary>Face and hands.</summary>
    public const string Face = "J_Face";

    public const string Shirt = "J_Shirt";

    /// <summary>Breeches, boots and the plain helmet.</summary>
    public const string Outfit = "J_Outfit";

    /// <summary>The silk drawn over the helmet.</summary>
    public const string Cap = "Cap";
}
