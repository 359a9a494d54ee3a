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
        var shine = new Material("Flare") { MainTexture = new Texture(model.Shine.Width, model.Shine.Height, model.Shine.Pixels), IsTransparent = true, IsTwoSided = true };
        var (beams, loose) = (StallMaker.Shine(), stuff.Copy());
        loose.IsTwoSided = true;
        for (int i = 0; i < BarnPlan.StallsPerSide * 2; i++)
        {
            var node = Node.Detached($"Stall {i} walls");
            (node.LocalPosition, node.LocalEulerAngles) = BarnPlan.StallBox(i);
            Add(node, stall, stuff, takesShadows: false);
            Add(node, bed, straw, takesShadows: true);
            Add(node, stalks, loose, takesShadows: false);
            Add(node, beams, shine, takesShadows: false);
            node.SetParent(barn);
        }
        Add(barn, model.Hall.Upload("Hall"), stuff, takesShadows: false);
        Add(barn, model.Shell.Upload("Shell"), stuff, takesShadows: false);
        Add(barn, model.HallFloor.Upload("Aisle"), Painted(model.Paving), takesShadows: true);
        Add(barn, model.Meadow.Upload("Meadow"), grass, takesShadows: true);
        var tufts = model.Tufts.Upload("Tufts");
        foreach (var (place, _) in BarnPlan.Pasture)
        {
            var node = Node.Detached("Tufts");
            node.LocalPosition = place;
            Add(node, tufts, loose, takesShadows: false);
            node.SetParent(barn);
        }
        Add(barn, model.Hills.Upload("Hills"), grass, takesShadows: false);
        var leaves = grass.Copy();
        leaves.IsTwoSided = true;
        Add(barn, model.Crowns.Upload("Trees"), leaves, takesShadows: false);
        Add(barn, model.Fences.Upload("Fences"), stuff, takesShadows: false);

        var light = Node.Detached("Light");
        light.AddComponent<BarnLight>();
        light.SetParent(barn);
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
