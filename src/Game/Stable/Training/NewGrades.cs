namespace Klavern;

/// <summary>The abilities that a training has lifted to a better grade.</summary>
internal static class NewGrades
{
    /// <summary>The news in words, empty when there is none.</summary>
    /// <param name="before">The selected horse as it was before its training.</param>
    public static string Since(Horse before)
    {
        if (User.CurrentHorse is not { } trained) return "";
        var (old, now) = (before.GetModule<RacingModule>().FullAttributes, trained.GetModule<RacingModule>().FullAttributes);
        string[] risen =
        [
            .. from name in now.Keys where now[name] is GradedAttribute better && AttributeBar.HasRisen((GradedAttribute)old[name], better)
               select BkLoc.T(name.ToString()).Text,
        ];
        return risen.Length == 0 ? "" : BkLoc.T("training_level_up", new BkLocHash("abilities", UIUtils.Listed(risen)));
    }
}
