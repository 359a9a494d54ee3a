/*
 * Names the states of a stall; Locked is 0 and so the default of StableSlot.State.
 */
namespace Klavern.Model;

public enum LeasableSlotStates { Locked, Available, Filled }
