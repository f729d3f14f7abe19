/*
 * Checks one bank's description against its own sounds and the buses of all banks, and throws for
 * the first rule that is broken. Run takes buses, sounds and events in turn; the Check overloads
 * follow a bus up its parents and test curves, and each test ends in Need.
 */
using Sonvex;

namespace VeltContent.Sounds;

/// <summary>Finds what would not work once the bank is loaded.</summary>
sealed class BankCheck(string file, BankData bank, ILookup<string, BusData> buses)
{
    /// <exception cref="ContentException"/>
    public void Run()
    {
        foreach (var (name, bus) in bank.Buses)
            Check(name, bus);
        foreach (var (name, sound) in bank.Sounds)
        {
            Need(sound.Bus == "" || buses.Contains(sound.Bus), $"{name}: there is no bus {sound.Bus}");
            // Counts the kinds that are given: a file along with cases makes 2 and fails, as does
            // a sound with none.
            Need((sound.File != null ? 1 : 0) + (sound.Random.Length > 0 ? 1 : 0) + (sound.Cases.Count > 0 ? 1 : 0) + (sound.External != null ? 1 : 0) == 1,
                $"{name} needs one of file, random, cases and external");
            Need((sound.Switch != null) == (sound.Cases.Count > 0), $"{name}: switch and cases belong together");
            Need(sound.Pitch.Length is 0 or 2, $"{name}: pitch is a pair of numbers");
            Check(name, sound.Curves);
        }
        foreach (var (name, actions) in bank.Events)
            foreach (var action in actions)
            {
                string?[] targets = [action.Play, action.Stop, action.Pause, action.Resume];
                Need(targets.Count(target => target != null) + (action.Random.Length > 0 ? 1 : 0) == 1, $"{name}: each step is one of play, random, stop, pause and resume");
                // A sound to play has to be in this same bank, while a bus may come from another
                // one.
                foreach (var sound in action.Play != null ? [action.Play] : action.Random)
                    Need(bank.Sounds.ContainsKey(sound), $"{name}: there is no sound {sound}");
            }
    }

    void Check(string name, BusData bus)
    {
        Check(name, bus.Curves);
        Need(Array.TrueForAll(bus.Curves, curve => curve.Target == CurveTarget.Gain), $"{name}: parameters change only the gain of a bus");
        var above = new HashSet<string>(StringComparer.OrdinalIgnoreCase) { name };
        // The step to the next parent runs after the body, so First is reached only for a bus that
        // exists. The set ends a circle such as a, b, a, which would go on forever.
        for (var parent = bus.Parent; parent != null; parent = buses[parent].First().Parent)
        {
            Need(buses.Contains(parent), $"{name}: there is no bus {parent}");
            Need(above.Add(parent), $"{name}: the bus is its own parent");
        }
    }

    void Check(string name, CurveData[] curves)
    {
        // Lengths are tested first, so that both numbers can be read. Starts of 0, 1, 1 fail since
        // 1 < 1 is false; no points or a single one pass.
        foreach (var curve in curves)
            Need(Array.TrueForAll(curve.Points, point => point.Length == 2) && curve.Points.Zip(curve.Points.Skip(1)).All(pair => pair.First[0] < pair.Second[0]),
                $"{name}: the points for {curve.Parameter} are not ascending pairs");
    }

    void Need(bool isRight, string message)
    {
        if (!isRight)
            throw new ContentException(file, message);
    }
}
