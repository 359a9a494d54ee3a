/*
 * Keys offer modules by weekday, so a day has one at most.
 */
using Klavern.Offers;

namespace Klavern.Configuration;

public sealed class DailyOffersMasterList : Dictionary<DayOfWeek, OfferModule>, IConfiguration;
