/*
 * Checks when a module counts as active, when two cache keys are equal, and how a module
 * collection sheds expired modules, all against one fixed moment.
 */
using Klavern.Configuration;

namespace Klavern.Tests;

public class ModuleTests
{
    private static readonly BkDateTime Now = new(2030, 6, 1);

    /// <summary>
    /// Both ends belong to the module, a missing date sets no limit, and one second outside either
    /// end is enough to make it inactive.
    /// </summary>
    [Fact]
    public void AModuleCountsFromItsStartToItsEnd()
    {
        Assert.True(new Module("always").IsActive(Now));
        Assert.True(new Module("starts") { StartDate = Now }.IsActive(Now));
        Assert.True(new Module("ends") { ExpirationDate = Now }.IsActive(Now));
        Assert.False(new Module("ended") { ExpirationDate = Now.SubtractSeconds(1) }.IsActive(Now));
        Assert.False(new Module("later") { StartDate = Now.AddSeconds(1) }.IsActive(Now));
    }

    [Fact]
    public void ACacheKeyIgnoresTheCaseOfItsTypeButNotItsAddress()
    {
        var key = new ConfigurationCacheKey("Quests", new Uri("http://localhost/quests-1.json"));

        Assert.Equal(key, new ConfigurationCacheKey("QUESTS", key.Uri));
        Assert.NotEqual(key, new ConfigurationCacheKey("Quests", new Uri("http://localhost/quests-2.json")));
    }

    [Fact]
    public void OnlyExpiredModulesLeaveAndTheCollectionRebuildsOnce()
    {
        // Both modules share a name, so only the date can tell which one must go.
        var active = new Module("twin");
        var collection = new CountingCollection([active, new Module("twin") { ExpirationDate = Now.SubtractDays(1) }]);

        collection.ValidateModules(Now);
        collection.ValidateModules(Now);
        collection.AddModule(active);
        collection.AddModule(null);

        Assert.Same(active, Assert.Single(collection.All));
        // Not every call rebuilds: validating again, with nothing left to remove, must not raise
        // the count further.
        Assert.Equal(2, collection.Rebuilds);
    }

    private sealed class CountingCollection(List<Module> modules) : ModuleCollection<Module>(modules)
    {
        public int Rebuilds { get; private set; }

        public List<Module> All => Modules;

        /// <summary>
        /// Counts the calls that the base class makes.
        /// </summary>
        public override void Rebuild() => Rebuilds++;
    }
}
