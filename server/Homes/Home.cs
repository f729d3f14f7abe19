using VexorServer.World;
using Zproto;

namespace VexorServer.Homes;

/// <summary>The cottage at the edge of the village. The first who comes owns it, the second lives there too, all others visit.</summary>
sealed class Home
{
    const int GardenScene = 104, RoomsScene = 105, MostResidents = 2, FirstType = 1, CommunityId = 1;

    static readonly ECommunityPlayerAuthorityType[] rights = [.. Enum.GetValues<ECommunityPlayerAuthorityType>().Where(right => right != 0)];

    readonly List<Player> residents = [];

    public Home(IReadOnlyDictionary<int, Scene> scenes)
    {
        Garden = new(this, HomeTables.Garden(), scenes[GardenScene], isOuter: true);
        Rooms = new(this, HomeTables.Rooms(FirstType), scenes[RoomsScene], isOuter: false);
        // What the last owner has left.
        Garden.Add(501, 471.5f, 40.92f, 423.6f, 200);
        Garden.Add(502, 474.5f, 40.7f, 421, 160);
        Garden.Add(503, 459.5f, 41.75f, 423.5f, 90);
    }

    public long Id => 1;

    public House Garden { get; }

    public House Rooms { get; }

    public bool MayFurnish(Player player) => residents.Contains(player);

    /// <summary>Somebody comes into the garden or the rooms.</summary>
    public void Welcome(Player player)
    {
        if (residents.Count < MostResidents && !residents.Contains(player))
            residents.Add(player);
        if (MayFurnish(player))
            player.Data.CommunityHomeInfo = new() { CommunityId = CommunityId, HomelandId = Id, Level = 1 };
    }

    public HomelandBaseInfo Describe()
    {
        var info = new HomelandBaseInfo
        {
            HomelandId = Id, Level = 1, HousingType = FirstType, HouseOwnerCharId = residents.FirstOrDefault()?.Id ?? 0, OuterDecorationInfo = new(), InnerDecorationInfo = new(),
        };
        foreach (var resident in residents)
            info.Cohabitant.Add(resident.Id, new()
            {
                CommunityChar = new() { BasicData = new() { CharID = resident.Id, Name = resident.Name } },
                PlayerAuthorityInfo = new() { Authority = { rights.ToDictionary(right => (int)right, _ => true) } },
            });
        return info;
    }
}
