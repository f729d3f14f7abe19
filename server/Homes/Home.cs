/*
 * Keeps the cottage's two houses, garden and rooms, together with the list of those who live
 * there. The constructor restores all of it from the kept record, or furnishes the garden if there
 * is none; Keep writes the same state back. Welcome fills the list as players come in, and its
 * order matters, because Describe names the first resident as the owner. When that one leaves, the
 * next moves up.
 */
using VexorServer.Keeping;
using VexorServer.World;
using Zproto;

namespace VexorServer.Homes;

/// <summary>The cottage at the edge of the village. The first who comes owns it, the second lives there too, all others visit.</summary>
sealed class Home
{
    const int GardenScene = 104, RoomsScene = 105, MostResidents = 2, FirstType = 1, CommunityId = 1;

    /// <summary>
    /// Every right except the one numbered 0; Describe grants them to each resident alike.
    /// </summary>
    static readonly ECommunityPlayerAuthorityType[] rights = [.. Enum.GetValues<ECommunityPlayerAuthorityType>().Where(right => right != 0)];

    /// <summary>Where tasks lead those who have to sow.</summary>
    static readonly Place bed = new(474.3f, 40.65f, 413, 0);

    readonly KeptRecord<KeptHome> record;
    readonly List<KeptResident> residents = [];

    public Home(Func<int, Scene> sceneOf, KeptFiles files)
    {
        record = new(files, "homes", "cottage");
        Garden = new(this, HomeTables.Garden(), sceneOf(GardenScene), isOuter: true);
        Rooms = new(this, HomeTables.Rooms(FirstType), sceneOf(RoomsScene), isOuter: false);
        // Once a record was read, the constructor returns early, or the first furniture would be
        // added again at every start.
        if (record.Read(Check) is { } kept)
        {
            residents.AddRange(kept.Residents);
            Garden.Restore(InitHomeLandInfo.Parser.ParseFrom(kept.Garden));
            Rooms.Restore(InitHomeLandInfo.Parser.ParseFrom(kept.Rooms));
            Rooms.OnLoom = kept.Loom;
            return;
        }
        // What the last owner has left.
        Garden.Add(501, 471.5f, 40.92f, 423.6f, 200);
        Garden.Add(502, 474.5f, 40.7f, 421, 160);
        Garden.Add(503, 459.5f, 41.75f, 423.5f, 90);
        Garden.Add(House.FlowerBed, bed.X, bed.Y, bed.Z);
    }

    public long Id => 1;

    public House Garden { get; }

    public House Rooms { get; }

    public bool MayFurnish(Player player) => residents.Exists(resident => resident.Id == player.Id);

    /// <summary>Somebody comes into the garden or the rooms.</summary>
    public void Welcome(Player player)
    {
        // Whoever is on the list already is not added twice, and with two residents a third player
        // stays a visitor until Leave makes room.
        if (residents.Count < MostResidents && !MayFurnish(player))
            residents.Add(new(player.Id, player.Name));
        if (MayFurnish(player))
            player.Data.CommunityHomeInfo = new() { CommunityId = CommunityId, HomelandId = Id, Level = 1 };
        // Residents may have taken it away, and visitors can't set one up.
        if (player.HasToDo(ETargetType.TargetCommunitySeedingUpdate))
            Garden.OfferBed(bed);
    }

    public HomelandBaseInfo Describe()
    {
        var info = new HomelandBaseInfo
        {
            HomelandId = Id, Level = 1, HousingType = FirstType, HouseOwnerCharId = residents.FirstOrDefault()?.Id ?? 0,
            OuterDecorationInfo = Garden.Decoration, InnerDecorationInfo = Rooms.Decoration,
        };
        foreach (var resident in residents)
            info.Cohabitant.Add(resident.Id, new()
            {
                CommunityChar = new() { BasicData = new() { CharID = resident.Id, Name = resident.Name } },
                PlayerAuthorityInfo = new() { Authority = { rights.ToDictionary(right => (int)right, _ => true) } },
            });
        return info;
    }

    /// <summary>Others may live there now.</summary>
    public void Leave(Predicate<KeptResident> who) => residents.RemoveAll(who);

    public void Keep() => record.Write(new([.. residents], Garden.Keep(), Rooms.Keep(), Rooms.OnLoom));

    /// <summary>
    /// Parses only to see whether it works: damaged bytes throw here, before the constructor has
    /// restored half of a home. A record without a loom counts as an empty one.
    /// </summary>
    static void Check(KeptHome kept)
    {
        InitHomeLandInfo.Parser.ParseFrom(kept.Garden);
        InitHomeLandInfo.Parser.ParseFrom(kept.Rooms);
        CommunityBuildFurnitureInfo.Parser.ParseFrom(kept.Loom ?? []);
    }
}
