using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Everything of the barn that takes time to make: its painted materials and lit meshes. Made in the background.</summary>
sealed class BarnModel
{
    static readonly Lazy<Task<BarnModel>> Loading = new(() => Task.Run(() => new BarnModel()));

    public static Task<BarnModel> Ready => Loading.Value;

    public Bitmap Stuff { get; } = StuffPicture.Paint();

    public Bitmap Straw { get; } = new StalkPicture
    {
        Ground = new Vector3(0.42f, 0.30f, 0.13f), Dark = new Vector3(0.55f, 0.40f, 0.18f), Light = new Vector3(0.97f, 0.84f, 0.52f),
    }.Paint();

    public Bitmap Grass { get; } = new StalkPicture
    {
        Ground = new Vector3(0.24f, 0.30f, 0.13f), Dark = new Vector3(0.30f, 0.38f, 0.16f), Light = new Vector3(0.66f, 0.70f, 0.38f), Length = new Vector2(14, 46), Width = new Vector2(2, 3.6f), Count = 42000,
    }.Paint();

    public Bitmap Paving { get; } = PavingPicture.Paint();

    public Bitmap Shine { get; } = ShinePicture.Paint();

    public BakedMesh Stall { get; } = StallMaker.Build().Light(StallMaker.Light());
    public BakedMesh StrawBed { get; } = Klavern.StrawBed.Build().Light(StallMaker.Light());
    public BakedMesh Stalks { get; } = Klavern.StrawBed.Stalks().Light(StallMaker.Light());

    public BakedMesh Hall { get; } = HallMaker.Build().Light(HallMaker.Light());
    public BakedMesh Shell { get; } = HallMaker.Shell().Light(Outdoors.Light());
    public BakedMesh HallFloor { get; } = HallMaker.Floor().Light(HallMaker.Light());

    public BakedMesh Meadow { get; } = Outdoors.Meadow().Light(Outdoors.Light());
    public BakedMesh Tufts { get; } = Outdoors.Tufts().Light(Outdoors.Light());
    public BakedMesh Hills { get; } = Outdoors.Hills().Light(Outdoors.Light());
    public BakedMesh Crowns { get; } = Outdoors.Crowns().Light(Outdoors.Light());
    public BakedMesh Fences { get; } = Outdoors.Timber().Light(Outdoors.Light());
}
