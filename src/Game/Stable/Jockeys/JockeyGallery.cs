/*
 * Offers one gallery view, which replaces the gallery's content with the jockey sheet,
 * instantiated on the overlay layer.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The jockey panels, which no screen shows.</summary>
internal sealed class JockeyGallery : GalleryPage
{
    public override string Title => "Jockeys";

    public override Dictionary<string, Action> Views => new()
    {
        ["jockeys"] = () => Gallery.Replace(Layouts.Instantiate("Prefabs/Components/Jockeys/Sheet", Manager.LayerOverlay)),
    };
}
