using System.Reflection.Metadata;

[assembly: MetadataUpdateHandler(typeof(Klavern.Engine.CodeReload))]

namespace Klavern.Engine;

/// <summary>After an edit of the code in the running game (tools/watch): what is open is built again, so that it shows.</summary>
internal static class CodeReload
{
    public static void UpdateApplication(Type[]? types) => MainThread.Post(ReloadKey.Reload);
}
