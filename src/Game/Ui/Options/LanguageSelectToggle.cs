/*
 * Steps through BkLoc.OrderedLanguages in a ring and keeps the index, the game's language and the
 * label in line with each other.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The language picker: steps through the languages; the game speaks the chosen one at once.</summary>
public sealed class LanguageSelectToggle : Component
{
    public Text MyLabel = null!;

    public int CurrentLanguageIndex { get; private set; }

    private static int Count => BkLoc.OrderedLanguages.Count;

    protected override void OnCreate()
    {
        // IndexOf gives -1 for a language outside the list, which becomes entry 0.
        CurrentLanguageIndex = Math.Max(0, BkLoc.OrderedLanguages.ToList().IndexOf(BkLoc.CurLanguage));
        SetLabel();
    }

    /// <summary>
    /// Adding Count keeps the left operand from going negative: with 5 languages, index 0 gives (0
    /// + 5 - 1) % 5 = 4, the last.
    /// </summary>
    public void OnLeftPressed() => StepTo((CurrentLanguageIndex + Count - 1) % Count);
    public void OnRightPressed() => StepTo((CurrentLanguageIndex + 1) % Count);

    private void StepTo(int index)
    {
        CurrentLanguageIndex = index;
        BkLoc.CurLanguage = BkLoc.OrderedLanguages[index];
        SetLabel();
    }

    private void SetLabel() => MyLabel.Value = BkLoc.T(BkLoc.OrderedLanguages[CurrentLanguageIndex].ToString());
}
