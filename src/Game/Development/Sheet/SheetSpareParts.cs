using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The gallery's page of widgets that no screen uses at present. Its lower half needs a player with horses.</summary>
public sealed class SheetSpareParts : Component
{
    public Template Scale = null!, HorseTab = null!;
    public Node Scales = null!, Tabs = null!;
    public FormAndRestMeter Form = null!;
    public NumberNotif NoneWaiting = null!, FewWaiting = null!, ManyWaiting = null!;
    public HorseCardComponent CompactCard = null!;
    public HorseInfoComponent Info = null!;
    public BreedingRightPlaceholder StudPlace = null!;
    public BreedingRightHorseRenderHelper StudPicture = null!;

    protected override void OnFirstFrame()
    {
        foreach (int pounds in (int[])[-7, 0, 12]) Scale.Instantiate<WeightMeter>(Scales).SetData(pounds);
        Form.SetData(0.64f);
        NoneWaiting.SetValue(0);
        FewWaiting.SetValue(99);
        ManyWaiting.SetValue(100);
        if (UIManager.Exists && User.CurrentHorse is { } horse) Show(horse);
    }

    private void Show(Horse horse)
    {
        foreach (var each in User.Stable.OrderedHorses.Take(3)) HorseTab.Instantiate<HorsePagerToggle>(Tabs).SetData(each);
        CompactCard.Initialize(horse);
        Info.Refresh(horse, forceActive: true);

        var card = Layouts.Instantiate<BreedingRightSelector>("Prefabs/Components/CardPacks/WonCard", Node);
        card.SetData(new BreedingContract(ConfigurationManager.BreedingConfiguration.BreedersByID.Keys.Last()), 2);
        card.GenerateSnapShot(card.MyHorse);
        card.DoScaleEffect(0);
        StudPlace.ReplaceWithRealSelector(card);
        StudPicture.SetData(card.MyHorse, -Canvas.Size.Y / 2, Canvas.Size.Y / 2);
    }

    private void StartScrolling() => ChooseBreedingPartnerScreen.OnScrollStarted.Raise();
    private void SettleScrolling() => ChooseBreedingPartnerScreen.OnScrollSettled.Raise();
}
