/*
 * Finds the bank and the actions for an event name, whatever its case. Add enters a bank's events
 * and index here and passes the bank on to the mixer; Remove takes the names out again but does
 * not tell the mixer. An event that two banks have belongs to the one added last.
 */
using System.Diagnostics.CodeAnalysis;

namespace Sonvex;

/// <summary>The events of all loaded banks. The mixer keeps the buses.</summary>
sealed class SoundLibrary(Mixer mixer)
{
    readonly Dictionary<string, BankData> events = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, string> index = new(StringComparer.OrdinalIgnoreCase);

    public bool TryFind(string ev, [NotNullWhen(true)] out BankData? bank, [NotNullWhen(true)] out ActionData[]? actions)
    {
        actions = null;
        return events.TryGetValue(ev, out bank) && bank.Events.TryGetValue(ev, out actions);
    }

    /// <summary>
    /// Looks up a part of a longer text without making a string of it.
    /// </summary>
    public bool TryFindBank(ReadOnlySpan<char> ev, [NotNullWhen(true)] out string? bank) =>
        index.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(ev, out bank);

    public void Add(BankData bank)
    {
        // Case does not matter, which stored tables do not know.
        bank.Events = new(bank.Events, StringComparer.OrdinalIgnoreCase);
        foreach (var sound in bank.Sounds.Values)
            sound.Cases = new(sound.Cases, StringComparer.OrdinalIgnoreCase);
        foreach (var bus in bank.Buses.Values)
            foreach (var group in bus.States.Keys)
                bus.States[group] = new(bus.States[group], StringComparer.OrdinalIgnoreCase);
        foreach (var ev in bank.Events.Keys)
            events[ev] = bank;
        foreach (var (ev, name) in bank.Index)
            index[ev] = name;
        mixer.Add(bank);
    }

    public void Remove(BankData bank)
    {
        // A bank added later may have taken the event over; its entry then stays.
        foreach (var ev in bank.Events.Keys)
            if (events.GetValueOrDefault(ev) == bank)
                events.Remove(ev);
        foreach (var ev in bank.Index.Keys)
            index.Remove(ev);
    }

    public void Clear()
    {
        events.Clear();
        index.Clear();
    }
}
