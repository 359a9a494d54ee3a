/*
 * Plays against the local server and checks that its data arrives even under bad conditions: after
 * a reply was lost, and when the game is set to another environment.
 */
using Klavern.Engine;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>What the real server has must reach the game.</summary>
public sealed class ArrivalTests
{
    [Fact]
    public void WhatALostReplyCarriedComesWithTheNextOne()
    {
        using var run = new GameRun("answers.complete-tutorial-steps.loseReply=true") { Speed = 50 };
        run.Play();
        string step = TutorialSteps.V3.All.First();
        // Only the reply is lost. The game sees a failure although the server has recorded the
        // step.
        Assert.False(run.Ask((done, failed) => Game.CompleteTutorialSteps([step], done, failed)));
        bool hasArrived = false;
        // Attached after the failed call, so only a later update can set the flag.
        ServerCache.OnGameStateUpdate += game => hasArrived = game!.TutorialStepsCompleted.Contains(step);

        // A request that has nothing to do with the tutorial must bring the missed step along.
        Assert.True(run.Ask((done, failed) => Game.UpdateInbox(done, failed)));

        Assert.True(hasArrived);
        run.TakeProblems();
    }

    [Fact]
    public void PicturesAndPagesAreFoundOnWhateverPortInWhateverEnvironment()
    {
        using var run = new GameRun();
        RemoteEnvironmentManager.OverrideEnvironment(RemoteEnvironmentManager.Production);
        run.Play();
        Texture? portrait = null;
        Assert.True(run.Ask((done, failed) => TextureDownloader.Instance.QueueDownload(BuildSettings.Current.PlaceholderPortrait, texture =>
        {
            portrait = texture;
            done();
        }, failed)));
        // The width tells the real portrait from the 8 pixel wide texture that an unreadable
        // download yields.
        Assert.Equal(192, portrait!.Width);

        using var browser = LocalServer.NewClient();
        foreach (string link in (string[])[BuildSettings.Current.StorePage, BuildSettings.Current.SupportLink])
            Assert.Equal("text/html", browser.Send(new HttpRequestMessage(HttpMethod.Get, link)).Content.Headers.ContentType?.MediaType);
    }
}
