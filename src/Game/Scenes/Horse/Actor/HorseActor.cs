/*
 * Binds a horse record to a 3D model and passes animation calls on to a HorseAnimator. AssignHorse
 * must come first: it builds the model, finds its parts by name and tag, and paints them. From
 * then on the actor stands in the shared list Living and listens to stable updates, which renew
 * its horse record and let foals grow, until it is destroyed.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Shows one horse in 3D, with its rider in team colours. Whoever makes an actor chooses its render layer
/// and the scale of its node; the actor scales only the model inside.
/// </summary>
public sealed partial class HorseActor : Component
{
    public static readonly Vector3 ADULT_SCALE = Vector3.One;
    public static readonly Vector3 FOAL_SCALE = new(0.81f);

    private const float NewbornScale = 0.8f, GrownFoalScale = 0.95f;

    /// <summary>
    /// Actors that have been given a horse and are not yet destroyed. Being in it also means being
    /// subscribed to stable updates, so entry and subscription must change together.
    /// </summary>
    private static readonly List<HorseActor> Living = [];

    private readonly List<Node> _jockeyParts = [];
    private Node? _playerIndicator;
    private Node? _onlinePlayerIndicator;
    private Node? _particleRoot;

    /// <summary>Made for the first horse and kept for all later ones.</summary>
    public Node? HorseModel { get; private set; }

    public Horse MyHorse { get; private set; } = null!;
    public HorseAnimator HorseAnimator { get; private set; } = null!;

    /// <summary>The silks that the jockey wears now.</summary>
    public TeamColors? AssignedColors { get; private set; }

    public void AssignHorse(Horse horse)
    {
        MyHorse = horse;
        bool isFoal = horse.GetModule<AgingModule>().IsFoal;
        if (HorseModel is null)
        {
            HorseModel = HorseFigure.Build(isFoal);
            HorseModel.LocalScale = isFoal ? FOAL_SCALE : ADULT_SCALE;
        }
        // Runs on every assignment, not just the first, since the kept model must take on the
        // build of the new horse. Foals are left out.
        if (!isFoal) Physique.Apply(HorseModel.GetComponentInChildren<SkinnedModel>(includeInactive: true)!, horse);
        horse.Model = this;
        HorseModel.SetParent(Node);
        HorseAnimator = new HorseAnimator(HorseModel.GetComponentInChildren<Animator>(includeInactive: true)!);
        Node.Name = horse.Name;
        // Must precede the texture calls, which paint the parts that this finds.
        SortNodes(HorseModel);
        DeriveTextures();
        AssignedColors = User.Game.Colors;
        if (horse.CurrentJockey is { } jockey) ApplyJockeyTextures(jockey, AssignedColors);
        // A second assignment stops here; otherwise one stable update would call the handler
        // twice.
        if (Living.Contains(this)) return;
        Living.Add(this);
        User.Stable.OnStableUpdateFinished += OnStableUpdateFinished;
    }

    /// <summary>Follows the stable's newer record of the same horse.</summary>
    public void UpdateHorseReference(Horse horse)
    {
        // Only a record with the same ID is taken, because model and textures stay as they are and
        // would show the wrong horse.
        if (horse.ID != MyHorse.ID)
        {
            Logger.Warning("Can't update a horse visualizer to point to another horse.  I think you want to make a new visualizer.");
            return;
        }
        MyHorse = horse;
    }

    public void SetJockeyVisibility(bool isVisible, bool showRacingMask)
    {
        foreach (var part in _jockeyParts) part.SetActive(isVisible);
        // Comes after the loop so that showRacingMask decides about the cap, even if the cap is
        // among the rider's parts.
        _cap?.SetActive(showRacingMask);
    }

    /// <summary>Marks the player's own horse.</summary>
    public void SetIndicatorVisibility(bool isVisible)
    {
        if (_playerIndicator is null) return;
        _playerIndicator.SetActive(isVisible);
        _playerIndicator.SetLayer(RenderLayer.TrackHorse);
    }

    public void SetOnlinePlayerIndicatorVisibility(bool isVisible, string picture, Camera? camera, bool isRacing = false)
    {
        // Without a camera nothing changes, not even when hiding. The horse counts as the player's
        // own if its ID is in the stable.
        if (camera is not null) _onlinePlayerIndicator?.GetComponent<OnlinePlayerIndicator>()?.Initialize(isVisible, picture, camera,
            isOwn: User.Stable.HorsesByID.ContainsKey(MyHorse.ID), isRacing);
    }

    /// <summary>Hides the markers over the horse, which do not belong into a portrait.</summary>
    public void HideIndicators()
    {
        _playerIndicator?.SetActive(false);
        _onlinePlayerIndicator?.SetActive(false);
    }

    /// <summary>Puts a copy of the hoof dust under the model, hidden at first.</summary>
    public void InitializeParticles(Template dust)
    {
        // Needs the model, so a horse must have been assigned.
        _particleRoot = dust.Instantiate(HorseModel!);
        _particleRoot.LocalScale = Vector3.One;
        _particleRoot.LocalPosition = Vector3.Zero;
        _particleRoot.SetActive(false);
    }

    public void SetParticleVisibility(bool isVisible)
    {
#pragma warning disable CA2201 // A missing reference is what it is.
        if (_particleRoot is null) throw new NullReferenceException("No particles have been initialized for this horse.");
#pragma warning restore CA2201
        _particleRoot.SetActive(isVisible);
    }

    public IReadOnlyList<ParticleSystem>? ActiveParticles => _particleRoot?.GetComponentsInChildren<ParticleSystem>(includeInactive: true);

    public double? HorseFurlongTimeSecs
    {
        // Goes to the current animator wrapper, which AssignHorse replaces each time, so don't
        // keep an old one.
        get => HorseAnimator.HorseFurlongTimeSecs;
        set => HorseAnimator.HorseFurlongTimeSecs = value;
    }

    public void SetPlaybackSpeed(float multiplier) => HorseAnimator.SetPlaybackSpeed(multiplier);
    public void DoIdle(int forceIndex = (int)HorseIdleIndex.Any) => HorseAnimator.DoIdle(forceIndex);
    public void DoTiredIdle() => HorseAnimator.DoTiredIdle();
    public void DoTrot() => HorseAnimator.DoTrot();
    public void DoGallop() => HorseAnimator.DoGallop();
    public void DoCelebrate() => HorseAnimator.DoCelebrate();
    public void DoWhip() => HorseAnimator.DoWhip();
    public void DoFrozenGallop() => HorseAnimator.DoFrozenGallop();

    protected override void OnDestroyed()
    {
        // Remove is true only for an actor that had been assigned a horse, and just that one has a
        // subscription to undo.
        if (Living.Remove(this)) User.Stable.OnStableUpdateFinished -= OnStableUpdateFinished;
        FreePalettes();
    }

    private void OnStableUpdateFinished()
    {
        // A horse that is not in the player's stable keeps its record and size.
        if (!User.Stable.HorsesByID.TryGetValue(MyHorse.ID, out var horse)) return;
        UpdateHorseReference(horse);
        var aging = horse.GetModule<AgingModule>();
        if (!aging.IsFoal || HorseModel is null) return;
        // The cast keeps the division from being cut to a whole number, and Min caps growth at 1.
        // At age 1 of 4 it is 0.25, which gives a scale of 0.8 + 0.15 * 0.25 = 0.8375; the cap
        // gives 0.95.
        float growth = Math.Min(aging.CurrentAge, aging.AdultAge) / (float)aging.AdultAge;
        HorseModel.LocalScale = new Vector3(NewbornScale + (GrownFoalScale - NewbornScale) * growth);
    }

    private void SortNodes(Node model)
    {
        // The kept model is walked again on each assignment, so without this its rider parts would
        // be listed twice.
        _jockeyParts.Clear();
        foreach (var node in model.Subtree())
        {
            SortPart(node);
            if (node.Tag == HorseFigure.JockeyTag) _jockeyParts.Add(node);
            // Both markers start hidden after each assignment, and whoever wants them must show
            // them again.
            if (node.Tag == HorseFigure.PlayerTag) (_playerIndicator = node).SetActive(false);
            if (node.Tag == HorseFigure.OnlinePlayerTag) (_onlinePlayerIndicator = node).SetActive(false);
        }
    }
}
