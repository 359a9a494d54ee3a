using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The pane that slides up with patterns or colours to choose from.</summary>
public sealed partial class TeamColorsScreen
{
    private const double SecondsBetweenSilks = 0.025;
    private static readonly Vector2 SilkCell = new(112, 100), ColorCell = new(60, 60);

    /// <summary>The gap between patterns: five fit into a line, and four lines are as high as the seven of colours.</summary>
    private const float SilkGap = 8;

    public ColorSelectorComponent BaseColorSelector = null!;
    public ColorSelectorComponent CrestColorSelector = null!;
    public ColorSelectorComponent TrimColorSelector = null!;
    public SilkSelectorComponent BaseSilkSelector = null!;
    public UiRect ColorSelectionPane = null!;
    public Text PaneTitle = null!;
    public Grid ColorGrid = null!;
    public Template ColorSelectorTemplate = null!;
    public Template SilkSelectorTemplate = null!;
    public SelectedColorComponent SelectedColor = null!;

    private readonly Dictionary<ColorEnum, ColorSelectorComponent> _swatches = [];
    private float _paneStartY;
    private Tween? _paneFall;

    private static TeamColors Colors => User.Game.Colors;

    public void RefreshBaseSelectors()
    {
        BaseSilkSelector.SetSilk(Colors.Pattern);
        BaseColorSelector.SetColor(Colors.BaseColor);
        CrestColorSelector.SetColor(Colors.CrestColor);
        TrimColorSelector.SetColor(Colors.TrimColor);
        RefreshHorse();
    }

    public void OnSilkClicked(SilkSelectorComponent silk)
    {
        if (silk.IsBaseSelector)
        {
            PopulatePanelWithSilks();
            SlideUpColorSelectionPane();
            return;
        }
        if (silk.SilkId != Colors.Pattern)
        {
            Colors.SetPattern(silk.SilkId);
            _hasChanged = true;
        }
        SlideDownColorSelectionPane();
        RefreshBaseSelectors();
    }

    public void OnColorComponentClicked(ColorSelectorComponent swatch)
    {
        AudioManager.Instance?.PlayButtonSound();
        if (swatch.IsBaseSelector)
        {
            SlideUpColorSelectionPane();
            swatch.SetVisualSelected(true);
            PopulatePanelWithColors(swatch.MyType);
            SelectedColor.Node.SetActive(false);
            CallAfter(0.1, () => MarkColor(swatch.MyColor));
            return;
        }
        SlideDownColorSelectionPane();
        UpdateUserColor(swatch.MyType, swatch.MyColor);
        SelectedColor.SetSelected(swatch.MyColor, swatch.Node.Position);
        RefreshBaseSelectors();
    }

    private void MarkColor(ColorEnum color)
    {
        if (!_swatches.TryGetValue(color, out var swatch) || !swatch.IsAlive) return;
        SelectedColor.Node.SetActive(true);
        SelectedColor.SetSelected(color, swatch.Node.Position);
        BkUtils.PunchScale(SelectedColor.Node);
    }

    private void PopulatePanelWithSilks()
    {
        BkUtils.DeleteChildren(ColorGrid.Node);
        PaneTitle.Value = BkLoc.T("silkpattern");
        ResizeGridWidth(SilkCell, SilkGap);
        SelectedColor.Node.SetActive(false);
        foreach (var (i, name) in JockeySilk.TextureList.Index())
        {
            var silk = SilkSelectorTemplate.Instantiate<SilkSelectorComponent>(ColorGrid.Node);
            silk.SetSilk(name);
            BkUtils.PunchScale(silk.Node, (i + 1) * SecondsBetweenSilks);
        }
    }

    private void PopulatePanelWithColors(BaseColorSelectorType type)
    {
        BkUtils.DeleteChildren(ColorGrid.Node);
        PaneTitle.Value = BkLoc.T(TitleOf(type));
        ResizeGridWidth(ColorCell);
        _swatches.Clear();
        foreach (var color in ColorManager.UIColors.Keys)
        {
            var swatch = ColorSelectorTemplate.Instantiate<ColorSelectorComponent>(ColorGrid.Node);
            swatch.MyType = type;
            swatch.SetColor(color);
            BkUtils.PunchScale(swatch.Node);
            _swatches[color] = swatch;
        }
    }

    private void UpdateUserColor(BaseColorSelectorType type, ColorEnum color)
    {
        switch (type)
        {
            case BaseColorSelectorType.BASE: Choose(ref Colors.BaseColor, color); break;
            case BaseColorSelectorType.CREST: Choose(ref Colors.CrestColor, color); break;
            case BaseColorSelectorType.TRIM: Choose(ref Colors.TrimColor, color); break;
        }
    }

    private void Choose(ref ColorEnum field, ColorEnum color)
    {
        if (field == color) return;
        field = color;
        _hasChanged = true;
    }

    private static LocalizationKey TitleOf(BaseColorSelectorType type) => type switch
    {
        BaseColorSelectorType.CREST => "silkcrest",
        BaseColorSelectorType.TRIM => "silktrim",
        _ => "silkbase",
    };

    private void ResizeGridWidth(Vector2 cell, float gap = 0) => (ColorGrid.Cell, ColorGrid.Gap, ColorGrid.RowGap) = (cell, gap, gap);

    private void SlideUpColorSelectionPane()
    {
        _paneFall?.Kill();
        BkUtils.DoLocalMoveYRectTransform(ColorSelectionPane, ColorSelectionPane.AnchoredPosition.Y, 0, 0.3);
    }

    /// <summary>Closes the pane and leaves the choice as it was; the layout calls it, too. The pane is emptied once it is out of sight.</summary>
    public void SlideDownColorSelectionPane()
    {
        _paneFall?.Kill();
        _paneFall = BkUtils.DoLocalMoveYRectTransform(ColorSelectionPane, 0, _paneStartY, 0.1).OnEnd(() => BkUtils.DeleteChildren(ColorGrid.Node));
    }
}
