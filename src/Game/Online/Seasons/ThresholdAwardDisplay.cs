/*
 * Fills one marker on the season bar: SetData shows an award as owned or still to be won, and
 * OnClick opens a popup about the award that SetData kept.
 */
using Klavern.Engine;
using Klavern.Online;

namespace Klavern;

/// <summary>An award's marker on the bar of the season's points.</summary>
public sealed class ThresholdAwardDisplay : Component
{
    public Node DefaultIcon = null!;
    public Node OwnedIcon = null!;
    /// <summary>The award's picture.</summary>
    public ItemIconDisplay ThresholdPoppit = null!;
    public Text ThresholdAmount = null!;

    private ThresholdAward _award = null!;

    public void SetData(ThresholdAward award, bool isOwned)
    {
        _award = award;
        ThresholdAmount.Value = isOwned ? "" : award.Threshold.ToGrouped();
        OwnedIcon.SetActive(isOwned);
        DefaultIcon.SetActive(!isOwned);
        ThresholdPoppit.SetIcon(award.Reward.SpritePath);
        ThresholdPoppit.Node.SetActive(!isOwned);
    }

    /// <summary>
    /// Needs an earlier SetData, since _award is null until then. An award without a sprite path
    /// passes an empty string on.
    /// </summary>
    public void OnClick()
    {
        var title = SeasonTexts.TitleOf(_award.Reward);
        PopupLoader.LoadAwardDisplayPop(_award.Threshold, _award.Reward.SpritePath ?? "", title, _award.Reward.CountBeside(BkLoc.T(title)));
    }
}
