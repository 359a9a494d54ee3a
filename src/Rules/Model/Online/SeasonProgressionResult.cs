/*
 * Lists the words that SeasonLog.ProgressionResult takes; they are written into JSON, so a changed
 * value no longer matches existing logs.
 */
namespace Klavern.Model.Online;

public static class SeasonProgressionResult
{
    public const string PROMOTED = "promoted";
    public const string MAINTAINED = "maintained";
    public const string MAINTAINEDMAX = "maintainedMax";
    public const string DEMOTED = "demoted";
    public const string ONGOING = "ongoing";
}
