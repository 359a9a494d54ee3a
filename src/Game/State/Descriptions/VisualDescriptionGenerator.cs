/*
 * Picks a random horse that has genes and looks for a trait of its coat not yet told. Traits are
 * the properties of HorsePhenotype, read by reflection, so a new bool property there is told
 * without a change here. The base class keeps what was told and refuses repeats.
 */
using System.Reflection;

namespace Klavern;

/// <summary>Tells what can be seen of a coat: the bay pattern by its name, every other trait by its name and "true" or "false".</summary>
public sealed class VisualDescriptionGenerator(DescriptionSettings settings, IReadOnlyList<Horse> horses) : DescriptionGenerator(settings)
{
    /// <summary>
    /// Reflection promises no order; sorting by metadata token gives the order of declaration,
    /// which SortOrder.Appearance relies on.
    /// </summary>
    private static readonly PropertyInfo[] Traits = [.. typeof(HorsePhenotype).GetProperties().OrderBy(property => property.MetadataToken)];

    /// <summary>
    /// Horses without the module are left out because GetModule would invent a random coat for
    /// them.
    /// </summary>
    private readonly List<(Horse Horse, HorsePhenotype Coat)> _coats =
        [.. horses.Where(horse => horse.FindModule<GeneticsModule>() != null).Select(horse => (horse, horse.GetModule<GeneticsModule>().Phenotype))];

    public override bool MoveNext()
    {
        if (_coats.Count == 0) return false;
        var (horse, coat) = BkUtils.RandomItem(_coats);
        for (int i = 0; i < Traits.Length; i++)
        {
            var trait = Settings.SortOrder == SortOrder.Appearance ? Traits[i] : BkUtils.RandomItem(Traits);
            // Tell compares horse and text, not the key, so among one horse's traits without a
            // text only the first counts as new.
            if (Tell(horse, KeyOf(trait, coat))) return true;
        }
        return false;
    }

    private static string KeyOf(PropertyInfo trait, HorsePhenotype coat) => trait.GetValue(coat) switch
    {
        bool isPresent => trait.Name + isPresent,
        BayType pattern => pattern.ToString(),
        _ => "",
    };
}
