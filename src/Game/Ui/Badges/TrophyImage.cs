using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The trophy of a graded stakes race; gone for all other races.</summary>
public sealed class TrophyImage : Component
{
    public Image? TrophyIcon;
    public bool UseSmallIcon;

    public bool IsShown => TrophyIcon is { Node.Active: true };

    public void SetTrophy(RaceEvent race)
    {
        if (TrophyIcon == null) return;
        var trophy = IconManager.GetTrophyIconForRaceTier(race.Tier, UseSmallIcon);
        if (trophy != null) TrophyIcon.Sprite = trophy;
        TrophyIcon.Node.SetActive(trophy != null);
    }
}
