namespace Klavern.Engine;

/// <summary>
/// A nine-slice picture, whose middle stretches: widths of its fixed borders in pixels, and how far a shadow reaches beyond the rectangle it belongs
/// to. <c>Scale</c> is the number of pixels for a local unit it was made with.
/// </summary>
internal sealed record SlicedPicture(Picture Picture, int Left, int Top, int Right, int Bottom, int Outset, float Scale);
