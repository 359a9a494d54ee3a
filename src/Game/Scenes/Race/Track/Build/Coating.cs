namespace Klavern;

/// <summary>
/// What a piece of the racecourse is covered with; <see cref="CourseMaterials"/> has a material for each. Solid ones are drawn in this order.
/// </summary>
internal enum Coating
{
    /// <summary>Nothing but the colour of its corners.</summary>
    Paint,

    /// <summary>Lettering that mirrors itself with the race.</summary>
    Sign,

    /// <summary>Lettering that a <see cref="MeshReverser"/> has to mirror.</summary>
    Plate,

    /// <summary>Glass by day, lit at night.</summary>
    Window,
    Wall,

    /// <summary>The track itself: dirt, mud or turf, as the race has it.</summary>
    Going,
    /// <summary>Goings that stay as they are, for the training grounds.</summary>
    Dirt, Turf, Sand,
    Foliage,
    People,
    Flag,

    /// <summary>Lawn that the runners' shadows fall on.</summary>
    Verge,
    Trees,
    Path,
    Water,
    Lawn,
    Facade,
    Land,
    Shadow,
    TreeShadow,

    /// <summary>The glow around a lamp.</summary>
    Halo,
    Sea, Pool, Ripple,
}
