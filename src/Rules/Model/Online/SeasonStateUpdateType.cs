/*
 * Lists the short wire words for SeasonStateUpdateCommand.UpdateType.
 */
namespace Klavern.Model.Online;

public static class SeasonStateUpdateType
{
    public const string OVERWRITE = "ovr";
    public const string REDOWNLOAD = "red";
}
