using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>A racecourse's country, with a marker where the course is.</summary>
public sealed class MapDisplay : Component
{
    private static readonly EngineLogger Log = new("MapDisplay");

    public Image RaceMap = null!;
    /// <summary>Has a child for each place, named after it.</summary>
    public Node LocationMarkers = null!;
    public UiRect Marker = null!;

    /// <summary>By anchors, which hold before the map has been laid out.</summary>
    public void SetMarkerPos(Locations location)
    {
        RaceMap.Sprite = IconManager.GetRaceMap(LocationHelper.GetCountryFromLocation((int)location));
        if (LocationMarkers.Children.FirstOrDefault(child => child.Name == location.ToString())?.Rect is { } place)
            Marker.AnchorMin = Marker.AnchorMax = place.AnchorMin;
        else Log.Warning($"Could not find location {location} on the map. Defaulting to whatever was already set.");
    }
}
