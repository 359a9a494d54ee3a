using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class HorseActorTests : PlayerTest
{
    public override void Dispose()
    {
        HorseActor.IsRaceInReverse = () => false;
        base.Dispose();
    }

    /// <summary>The picture of a mirrored race is turned round, and with it whatever can be read on horse and rider.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, -1)]
    public void NumbersCanBeReadInMirroredRaces(bool isReversed, float scale)
    {
        HorseActor.IsRaceInReverse = () => isReversed;
        var actor = PreviewManager.PrepareModel(new Horse(Documents.Read<Model.Horse>("Horse")));
        actor.ApplyTeamColors(7, null);

        var cloth = actor.HorseModel!.Subtree().First(node => node.Name == HorseParts.Saddle).GetComponent<Renderer>()!.Material!;
        Assert.Equal(new Vector2(scale, 1), cloth.TextureScale);
        Assert.True(cloth.MainTexture!.Repeats);
        Assert.Same(TextureManager.LoadHorseTexture("Saddle_Cape", "Saddle_7"), cloth.MainTexture);
    }
}
