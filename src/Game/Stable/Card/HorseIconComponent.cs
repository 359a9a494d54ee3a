using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's head in the colour of its coat, with its owner's jersey colour while it races.</summary>
public sealed class HorseIconComponent : Component
{
    public Image HorseHeadImage = null!;
    public Image HorseMaskImage = null!;
    public Image HorseOverlayImage = null!;

    public void SetData(Horse horse, bool isUserHorse)
    {
        HorseHeadImage.Color = horse.GetModule<GeneticsModule>().Phenotype.BodyColor.ToEngineColor().WithAlpha(1);
        HorseOverlayImage.Color = Color.White;
        var colors = isUserHorse
            ? horse.GetModule<RacingModule>().RaceStatus == RacingStatus.RACING ? User.Game.Colors : null
            : horse.Model?.AssignedColors;
        HorseMaskImage.Enabled = colors != null;
        if (colors != null) HorseMaskImage.Color = ColorManager.UIColors[colors.BaseColor];
    }
}
