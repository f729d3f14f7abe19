/*
 * Builds the bag of a new character from a fixed list; the constructor packs it each time, and a
 * kept character's own data then takes its place.
 */
using Zproto;

namespace VexorServer.World;

public sealed partial class Player
{
    const int Bag = 1, BagSize = 100, FirstRod = 1022;

    /// <summary>What a new character carries, by the rows of the client's table.</summary>
    static readonly (int Id, int Count)[] belongings =
    [
        (1001, 12), (1002, 5), (1005, 30), (1006, 3), (1007, 2), (1008, 1), (1009, 4), (1013, 9), (1014, 4), (1015, 2), (1016, 15),
        (1017, 1), (1022, 1), (1029, 6), (1031, 8), (1032, 1), (1034, 1), (1037, 3),
    ];

    static ItemPackage Pack()
    {
        var bag = new Package { Type = Bag, MaxCapacity = BagSize };
        // The id serves as key and Uuid too, so row 1022 is the rod FirstRod selects, and a
        // repeated id would make Add throw.
        foreach (var (id, count) in belongings)
            bag.Items.Add(id, new() { Uuid = id, ConfigId = id, Count = count });
        return new() { Packages = { [Bag] = bag } };
    }
}
