namespace Klavern;

public sealed partial class PopupOptions
{
    /// <summary>What the credits button does in a debug build.</summary>
    private void OpenGeneticsEditor()
    {
        ClosePopup();
        GeneticsEditor.Open();
    }
}
