using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>A racecourse's country, with a marker where the course is.</summary>
public sealed class MapDisplay : Component
{
    private static readonly EngineLogger Log = new("MapDisplay");

    public Image RaceMap = null!;
    /// <summary>The holder of all places on the map, each a child with the place's name.</summary>
    public Node LocationMarkers = null!;
    public UiRect Marker = null!;

    /// <summary>Puts the marker on a place. It goes by anchors, which hold before the map has been laid out.</summary>
    public void SetMarkerPos(Locations location)
    {
        RaceMap.Sprite = IconManager.GetRaceMap(LocationHelper.GetCountryFromLocation((int)location));
        if (LocationMarkers.Children.FirstOrDefault(child => child.Name == location.ToString())?.Rect is { } place)
            Marker.AnchorMin = Marker.AnchorMax = place.AnchorMin;
        else Log.Warning($"Could not find location {location} on the map. Defaulting to whatever was already set.");
    }
}
