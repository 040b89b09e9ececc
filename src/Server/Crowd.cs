namespace Zorvik.Server;

/// <summary>
/// Those who are in at the moment. Where it gets tight, whoever has brought the most loses the guest that has been silent
/// longest.
/// </summary>
sealed class Crowd(int most)
{
    readonly Dictionary<string, HashSet<Guest>> parties = [];
    readonly Lock gate = new();
    int count;

    /// <summary>Somebody always finds room.</summary>
    /// <param name="host">Who brings him, such as an address or a player.</param>
    /// <param name="turnOut">Ends what the guest does here.</param>
    public Guest Enter(string host, Action turnOut) => Enter(host, turnOut, mayReplaceOwn: true)!;

    /// <summary>The same, but null where nobody has brought more than this host.</summary>
    public Guest? EnterUnlessLargest(string host, Action turnOut) => Enter(host, turnOut, mayReplaceOwn: false);

    Guest? Enter(string host, Action turnOut, bool mayReplaceOwn)
    {
        var newcomer = new Guest(this, host, turnOut);
        Guest? leaving = null;
        lock (gate)
        {
            if (count >= most)
            {
                leaving = LargestParties().MinBy(guest => guest.LastSign)!;
                if (!mayReplaceOwn && parties.GetValueOrDefault(host)?.Count >= parties[leaving.Host].Count) return null;

                Remove(leaving);
            }
            if (!parties.TryGetValue(host, out var party)) parties[host] = party = [];
            party.Add(newcomer);
            count++;
        }
        leaving?.TurnOut();
        return newcomer;
    }

    IEnumerable<Guest> LargestParties()
    {
        int largest = parties.Values.Max(party => party.Count);
        return parties.Values.Where(party => party.Count == largest).SelectMany(party => party);
    }

    void Leave(Guest guest)
    {
        lock (gate) Remove(guest);
    }

    void Remove(Guest guest)
    {
        if (!parties.TryGetValue(guest.Host, out var party) || !party.Remove(guest)) return;

        count--;
        if (party.Count == 0) parties.Remove(guest.Host);
    }

    /// <summary>Leaves when disposed of.</summary>
    public sealed class Guest(Crowd crowd, string host, Action turnOut) : IDisposable
    {
        public string Host => host;

        /// <summary>In milliseconds, by the system's clock.</summary>
        public long LastSign { get; private set; } = Environment.TickCount64;

        /// <summary>Something goes on here.</summary>
        public void Stir() => LastSign = Environment.TickCount64;

        public void TurnOut() => turnOut();

        public void Dispose() => crowd.Leave(this);
    }
}
