/*
 * Builds the node tree of the barn, its camera, the racecourse and the training node in code.
 * Build makes the nodes detached, gives each its place and components through the small helpers
 * below, and adds the finished root to the world last, so the world never holds a half-built
 * scene.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The barn with its yard, in which everything outside races plays.</summary>
public static class FrontEndScene
{
    private const float FarPlane = 700;

    public static void Build()
    {
        var scene = Node.Detached("MasterScene");
        var helperNode = Child(scene, "Barn3D");
        var barn = Child(helperNode, "Barn");
        // Locators and camera are made within this initializer, so the helper is complete before
        // it joins its node.
        var helper = new Barn3DHelper
        {
            Barn = barn,
            StallLocators = [.. Enumerable.Range(0, BarnPlan.StallsPerSide * 2).Select(i => Locator(barn, "Stall", i, BarnPlan.Stall(i)))],
            PastureLocators = [.. BarnPlan.Pasture.Select((spot, i) => Locator(barn, "Pasture", i, spot))],
            HeroLocators = [.. BarnPlan.Hero.Select((spot, i) => Locator(barn, "Hero", i, spot))],
            BarnCamera = AddCamera(helperNode),
        };
        helperNode.AddComponent(helper);
        // Only the art and the boarders need a window; locators, camera and training are built
        // without one too.
        if (GameWindow.IsOpen)
        {
            BarnArt.AddTo(barn);
            Child(barn, "Boarders").AddComponent(new Boarders { Stalls = helper.StallLocators });
        }
        Racecourse.AddTo(scene);
        Child(scene, "Training").AddComponent<TrainingSimulationManager>();
        World.AddRoot(scene);
    }

    private static Node Locator(Node barn, string kind, int index, (Vector3 Place, float Heading) spot)
    {
        var place = Child(barn, $"{kind} {index}");
        place.LocalPosition = spot.Place;
        // Both turns are about the vertical axis and add up: 90 here and a heading of 10 inside
        // leave the locator at 100.
        place.LocalEulerAngles = new Vector3(0, BarnPlan.HorseTurn, 0);
        var locator = Child(place, "Locator");
        locator.LocalEulerAngles = new Vector3(0, spot.Heading, 0);
        return locator;
    }

    private static BarnCamera AddCamera(Node helperNode)
    {
        var rig = Child(helperNode, "BarnCameraRig");
        var node = Child(rig, "BarnCamera");
        node.LocalPosition = BarnCamera.StandardPosition;
        node.AddComponent(new Camera { FarPlane = FarPlane, Detail = 2.2f, Layers = RenderLayer.Default | RenderLayer.BarnHorse });
        node.AddComponent(new HandHeldCam { FollowSpeed = 0.35f });
        node.AddComponent<BarnFraming>();
        node.AddComponent<BkRenderTextureHelper>();
        // The rig goes along as the parent container, so the camera node has a parent that can be
        // moved apart from it.
        return (BarnCamera)node.AddComponent(new BarnCamera { ParentContainer = rig });
    }

    private static Node Child(Node parent, string name)
    {
        var node = Node.Detached(name);
        node.SetParent(parent);
        return node;
    }
}
