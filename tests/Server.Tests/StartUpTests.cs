using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Server;

namespace Klavern.Tests;

public class StartUpTests
{
    [Fact]
    public void AServerThatCrashesSaysWhyInItsLog()
    {
        string folder = Directory.CreateTempSubdirectory("klavern-server-").FullName;
        using var server = Process.Start(new ProcessStartInfo("dotnet", [typeof(LocalServer).Assembly.Location, folder, "no port"])
        {
            RedirectStandardError = true,
        })!;
        server.StandardError.ReadToEnd();
        server.WaitForExit();
        Assert.Contains("'no port' was not in a correct format", File.ReadAllText(Path.Combine(folder, "server.log")));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What the game asks before its first screen, in the game's order.</summary>
    [Fact]
    public async Task TheStartUpConversationReachesTheFirstScreen()
    {
        await using var fixture = new ServerFixture();
        using var http = LocalServer.NewClient();
        http.BaseAddress = fixture.Server.BaseAddress;
        Assert.True((await http.GetAsync("")).IsSuccessStatusCode);

        string device = Convert.ToBase64String(Encoding.UTF8.GetBytes("""{"primary_id":"install-1"}"""));
        string first = await Register(), second = await Register();
        Assert.Equal(first, second);
        double time = double.Parse(await http.GetStringAsync("publisher/time"), System.Globalization.CultureInfo.InvariantCulture);
        Assert.Equal(new DateTimeOffset(fixture.Settings.MachineClock()).ToUnixTimeMilliseconds(), time, tolerance: 1);

        SignedClient client = await SignedClient.Connect(fixture.Server.BaseAddress);
        InitializeSessionResponse session = await client.StartSession("German");
        Assert.Equal(9, session.Snapshot!.DataHunks.Count);
        Assert.Equal("German", client.Read<Demographics>(DataHunkIDs.Demographics).Language);
        Assert.Equal(SeasonStateChunks.CHUNKS, session.UpdateCommands!.Select(command => command.UpdateTarget));
        Assert.Equal(TimeSpan.FromDays(7), session.SeasonPeriodConfig.OnlinePeriodDuration);
        Assert.Equal(20, session.ConfigurationSpecifications.Select(file => file.Type).Distinct().Count());
        foreach (ConfigurationSpecification file in session.ConfigurationSpecifications)
        {
            byte[] bytes = await http.GetByteArrayAsync(new Uri(new Uri(session.ConfigDataRoot), file.Url));
            Assert.Equal(file.Signature, Convert.ToHexStringLower(SHA1.HashData(bytes)));
        }

        // The first day's gift is no longer new at the second start.
        Assert.Contains((await client.StartSession("German")).Snapshot!.DataHunks, hunk => hunk.Id == DataHunkIDs.Inbox);

        // A device that has everything gets nothing.
        Assert.Empty((await client.StartSession("German")).Snapshot!.DataHunks);

        async Task<string> Register()
        {
            var reply = await http.PostAsync("publisher/register", new StringContent(new JsonObject { ["data"] = device }.ToJsonString()));
            string data = (string)JsonNode.Parse(await reply.Content.ReadAsStringAsync())!["data"]!;
            return (string)JsonNode.Parse(Convert.FromBase64String(data))!["vtdid"]!;
        }
    }
}
