using Microsoft.Extensions.Hosting;

namespace Klavern.Server;

/// <summary>Keeps the web host away from the process's signals: they belong to the game, which must still end on them.</summary>
internal sealed class NoLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
