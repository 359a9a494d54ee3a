using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The barn's walls, floor and yard.</summary>
static class BarnArt
{
    public static void AddTo(Node barn)
    {
        BarnShaders.Register();
        var model = BarnModel.Ready.GetAwaiter().GetResult();
        Material stuff = Painted(model.Stuff), straw = Painted(model.Straw), grass = Painted(model.Grass);
        Mesh stall = model.Stall.Upload("Stall"), bed = model.StrawBed.Upload("Straw"), stalks = model.Stalks.Upload("Stalks");
        for (int i = 0; i < BarnPlan.StallsPerSide * 2; i++)
        {
            var node = Node.Detached($"Stall {i} walls");
            (node.LocalPosition, node.LocalEulerAngles) = BarnPlan.StallBox(i);
            Add(node, stall, stuff, takesShadows: false);
            Add(node, bed, straw, takesShadows: true);
            Add(node, stalks, stuff, takesShadows: false);
            node.SetParent(barn);
        }
        Add(barn, model.Hall.Upload("Hall"), stuff, takesShadows: false);
        Add(barn, model.HallFloor.Upload("Aisle"), Painted(model.Paving), takesShadows: true);
        Add(barn, model.Meadow.Upload("Meadow"), grass, takesShadows: true);
        Add(barn, model.Hills.Upload("Hills"), grass, takesShadows: false);
        Add(barn, model.Crowns.Upload("Trees"), grass, takesShadows: false);
        Add(barn, model.Fences.Upload("Fences"), stuff, takesShadows: false);

        var air = Atmosphere.Current = new Atmosphere();
        air.Sky = new SkyPainter { SunDirection = air.SunDirection }.Paint("barn");
        air.SunDirection = Vector3.Normalize(new Vector3(-0.6f, 0.8f, 0.3f));
        air.SunLight = new Color(1.9f, 1.65f, 1.3f);
        air.SkyLight = new Color(0.60f, 0.52f, 0.44f);
        air.GroundLight = new Color(0.42f, 0.30f, 0.15f);
        air.FogColor = new Color(0.86f, 0.90f, 0.93f);
        air.FogDensity = 0.0016f;
        air.HasSoftShadows = true;
        air.ShadowDistance = 60;
    }

    static void Add(Node parent, Mesh mesh, Material material, bool takesShadows)
    {
        var node = Node.Detached(mesh.Name);
        node.AddComponent(new MeshRenderer { Mesh = mesh, Materials = [material], Shadows = ShadowCasting.Off, TakesShadows = takesShadows });
        node.SetParent(parent);
    }

    static Material Painted(Bitmap picture) =>
        new(BarnShaders.Baked) { MainTexture = new Texture(picture.Width, picture.Height, picture.Pixels) { Filter = TextureFilter.Trilinear, Repeats = true } };
}
