namespace Klavern;

public sealed partial class PopupOptions
{
    /// <summary>Opens the genetics editor. In a debug build the credits button does it.</summary>
    private void OpenGeneticsEditor()
    {
        ClosePopup();
        GeneticsEditor.Open();
    }
}
