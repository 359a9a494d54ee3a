/*
 * Fills one row from a stall, showing either the calendar or the lock, and the occupant's name.
 */
using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The row of one stall: where it is, who holds it, and whether it is locked.</summary>
public sealed class StableInfoRow : UIComponentBase
{
    public Text LocationLabel = null!;
    public Text HorseLabel = null!;
    public Node CalendarObject = null!;
    public Node LockObject = null!;
    public Graphic Backing = null!;
    public Color StableBacking, PastureBacking;

    public void SetData(StableSlot stall, string location)
    {
        bool isLocked = stall.State == LeasableSlotStates.Locked;
        LocationLabel.Value = BkLoc.T(location);
        CalendarObject.SetActive(!isLocked);
        LockObject.SetActive(isLocked);
        // A missing occupant id is replaced because a dictionary lookup throws on null; an id that
        // matches no horse also reads as empty.
        HorseLabel.Value = User.Stable.HorsesByID.GetValueOrDefault(stall.OccupyingHorseId ?? "")?.Name ?? BkLoc.T("SLOT_EMPTY");
        // Compares the untranslated key, so the backing doesn't depend on the language.
        Backing.Color = location == "PASTURE" ? PastureBacking : StableBacking;
    }
}
