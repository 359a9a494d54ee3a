using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Brings the barn and what lies around it into the scene.</summary>
internal sealed class BarnArt
{
    /// <summary>The share of the picture's height above which a stall's single stalks of straw are drawn.</summary>
    private const float NearStall = 0.35f;

    private readonly BarnModel _model = BarnModel.Ready.GetAwaiter().GetResult();
    private readonly Node _barn;

    /// <summary>The order in which things are drawn: first the horses, then what is near them, then what lies behind walls.</summary>
    private int _order = 1;

    private BarnArt(Node barn) => _barn = barn;

    public static void AddTo(Node barn)
    {
        BarnShaders.Register();
        var art = new BarnArt(barn);
        Material stuff = art.Painted("Stuff"), grass = art.Painted("Grass"), paving = art.Painted("Paving");
        art.AddStalls(stuff);
        art._order++;
        art.Add("Aisle", paving, takesShadows: true);
        art.Add("Gear", stuff);
        art.Add("Hall", stuff);
        art._order++;
        art.Add("Shell", stuff);
        art.Add("Fences", stuff);
        art.Add("Yard", paving);
        art.Add("Meadow", grass, takesShadows: true);
        art._order++;
        art.Add(Trees.Build(Outdoors.AllTrees()), Trees.Material, Vector3.Zero).Margin = Trees.FarthestSide;
        art._order++;
        art.Add("Hills", grass);
        var tufts = art.Upload("Tufts");
        var blades = Stalks(thickness: 0.008f);
        foreach (var (place, _) in BarnPlan.Pasture.Append(BarnPlan.Birth)) art.Add(tufts, blades, place);

        var light = Node.Detached("Light");
        light.AddComponent(new BarnLight { Sky = Sky.Of("barn", art._model.Picture("Sky")) });
        light.SetParent(barn);
    }

    /// <summary>Adds the stalls, which all share their meshes, turned and moved.</summary>
    private void AddStalls(Material stuff)
    {
        var shine = new Material(BarnShaders.Shine) { MainTexture = Show("Shine"), IsTransparent = true, IsTwoSided = true };
        Mesh stall = Upload("Stall"), straw = Upload("Straw"), stalks = Upload("Stalks"), beams = StallMaker.Shine();
        Material bedding = Painted("Straw"), loose = Stalks(thickness: 0.0085f);
        string[] kinds = [nameof(StallThings.Hungry), nameof(StallThings.Lucky), nameof(StallThings.Tidy)];
        Mesh[] things = [.. kinds.Select(Upload)], shades = [.. kinds.Select(StallThings.Shades)];
        var fronts = new List<MeshRenderer>();
        for (int i = 0; i < BarnPlan.StallsPerSide * 2; i++)
        {
            var (place, turn) = BarnPlan.StallBox(i);
            Add(stall, stuff, place, turn);
            Add(things[i % things.Length], stuff, place, turn);
            Add(straw, bedding, place, turn, takesShadows: true);
            Add(stalks, loose, place, turn, takesShadows: true).SmallestShare = NearStall;
            Add(shades[i % shades.Length], SoftShade.Material, place, turn);
            Add(beams, shine, place, turn);
            fronts.Add(Add(StallFront.Numbered(_model.Mesh("Front"), i).Upload("Front"), stuff.Copy(), place, turn));
        }
        _barn.AddComponent(new StallFronts { Fronts = fronts });
    }

    private void Add(string name, Material material, bool takesShadows = false) =>
        Add(Upload(name), material, Vector3.Zero, takesShadows: takesShadows);

    private MeshRenderer Add(Mesh mesh, Material material, Vector3 place, Vector3 turn = default, bool takesShadows = false)
    {
        var node = Node.Detached(mesh.Name);
        (node.LocalPosition, node.LocalEulerAngles) = (place, turn);
        var renderer = new MeshRenderer { Mesh = mesh, Materials = [material], Shadows = ShadowCasting.Off, TakesShadows = takesShadows, Order = _order };
        node.AddComponent(renderer);
        node.SetParent(_barn);
        return renderer;
    }

    private Mesh Upload(string name) => _model.Mesh(name).Upload(name);

    private Material Painted(string picture)
    {
        var texture = Show(picture);
        (texture.Filter, texture.Repeats) = (TextureFilter.Trilinear, true);
        return new Material(BarnShaders.Baked) { MainTexture = texture };
    }

    private Texture Show(string picture) => new(_model.Picture(picture).Width, _model.Picture(picture).Height, _model.Picture(picture).Read);

    private static Material Stalks(float thickness)
    {
        var material = new Material(BarnShaders.Stalks) { IsTransparent = true, IsTwoSided = true };
        material.SetNumber("thickness", thickness);
        return material;
    }
}
