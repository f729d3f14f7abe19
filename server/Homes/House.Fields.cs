/*
 * Handles what players do to pieces that stand in a house: beds are sown, watered and picked,
 * lamps switched, and the loom is passed on to Weave. The public Tend finds the piece and picks
 * the handler by its group, and tells of the piece if something changed. Between these deeds Move
 * lets fields ripen by the scene's clock, from Grow over Pollen to Harvest. Dates of fields are in
 * ticks, those of the loom in seconds.
 */
using VexorServer.World;
using Zgardens;
using Zproto;

namespace VexorServer.Homes;

// What grows in the garden, and lamps. Everybody may help.
sealed partial class House
{
    public const int FlowerBed = 519;

    const int Seed = 1, Flower = 1030, Bunch = 2, GenePairs = 6, Colours = 4;
    const float Reach = 4;

    /// <summary>Sets up a flower bed as near as there is room for it, unless there is one.</summary>
    public void OfferBed(in Place near)
    {
        // FindRoom is asked only if no field stands here, and may find nothing; then no bed is set
        // up. The bed gets no turn, which is how FindRoom tests it.
        if (!pieces.Values.Any(IsField) && FindRoom(HomeTables.Furniture[FlowerBed], near) is { } place)
            Add(FlowerBed, place.X, place.Y, place.Z);
    }

    public EErrorCode Tend(Player player, long uuid, Deed deed)
    {
        if (!pieces.TryGetValue(uuid, out var piece) || player.Place.DistanceTo(PlaceOf(piece)) > Reach)
            return HomeError.UnknownThing;
        // The loom goes first, whatever its group, since Weave checks rights and sends its own
        // news.
        if (piece.ItemId == Loom)
            return Weave(player, deed);
        if (!(HomeTables.Furniture[piece.ItemId].Group switch
        {
            (int)EEnumStructureType.EnumStructureTypeLamplight => deed == Deed.Switch && Switch(piece),
            (int)EEnumStructureType.EnumStructureTypeFarmland => Tend(player, piece, deed),
            _ => false,
        }))
            return EErrorCode.ErrInternal;
        Tell(piece);
        return EErrorCode.ErrSuccess;
    }

    protected override void Move(float seconds)
    {
        // Dates are compared with the clock instead of adding up seconds, so a field that was not
        // moved for long catches up, by one stage a call.
        var now = Date;
        foreach (var piece in pieces.Values)
            if (piece.FarmlandInfo is { } field && Grow(field, now))
                Tell(piece);
    }

    long Seconds => scene.Now / 1000;

    /// <summary>Fields keep dates, in ticks.</summary>
    long Date => DateTimeOffset.FromUnixTimeMilliseconds(scene.Now).Ticks;

    static bool IsField(Structure piece) => HomeTables.Furniture[piece.ItemId].Group == (int)EEnumStructureType.EnumStructureTypeFarmland;

    static bool Switch(Structure lamp)
    {
        var isOff = lamp.LamplightInfo?.State == EHomelandLamplightState.HomelandLamplightStateOff;
        lamp.LamplightInfo = new() { State = isOff ? EHomelandLamplightState.HomelandLamplightStateOn : EHomelandLamplightState.HomelandLamplightStateOff };
        return true;
    }

    bool Tend(Player player, Structure piece, Deed deed)
    {
        var field = piece.FarmlandInfo;
        switch (deed)
        {
            // GrowEndTime is provisional here. Grow waits while NeedWater is set, and watering
            // counts the time anew.
            case Deed.Sow when field == null || field.FarmlandState == EFarmlandState.Empty:
                piece.FarmlandInfo = new()
                {
                    OperatorCharId = player.Id, SeedInstance = Plant(player), NeedWater = true, FarmlandState = EFarmlandState.Grow,
                    SeedingTime = Date, GrowEndTime = Date + HomeTables.GrowUpTime * TimeSpan.TicksPerSecond,
                };
                player.OnSown(Seed);
                return true;
            // The second assignment builds on the GrowEndTime that the first has just set. With
            // times of 60 and 30 seconds, a bed watered at 100 is in bud at 160 and flowers at
            // 190.
            case Deed.Water when field is { NeedWater: true }:
                (field.NeedWater, field.GrowEndTime) = (false, Date + HomeTables.GrowUpTime * TimeSpan.TicksPerSecond);
                (field.PollinateBeginTime, field.PollinateEndTime) = (field.GrowEndTime, field.GrowEndTime + HomeTables.PollinationTime * TimeSpan.TicksPerSecond);
                return true;
            case Deed.Pick when field is { FarmlandState: EFarmlandState.Harvest }:
                // The fresh info drops the seed and its dates, so one harvest cannot be picked
                // twice.
                piece.FarmlandInfo = new();
                player.Give(Flower, Bunch);
                return true;
            default:
                return false;
        }
    }

    /// <returns>whether it has got on</returns>
    static bool Grow(StructureFarmlandInfo field, long now)
    {
        // The clock was set back since it was watered.
        if (now < field.GrowEndTime - HomeTables.GrowUpTime * TimeSpan.TicksPerSecond)
            now = long.MaxValue;
        // One stage a call, so that both changes are told. Moving now to the far end above makes
        // either date count as passed.
        if (field.FarmlandState == EFarmlandState.Grow && !field.NeedWater && now >= field.GrowEndTime)
            field.FarmlandState = EFarmlandState.Pollen;
        else if (field.FarmlandState == EFarmlandState.Pollen && now >= field.PollinateEndTime)
            (field.FarmlandState, field.FlowerInstance) = (EFarmlandState.Harvest, field.SeedInstance);
        else
            return false;
        return true;
    }

    /// <summary>The last two pairs of its genes make the colour.</summary>
    static HomeLandItemInstance Plant(Player player)
    {
        var (colour, genes) = (player.Scene.Chance.Next(Colours), new Item { ConfigId = Seed, Count = 1 });
        for (var i = 0; i < GenePairs; i++)
        {
            // The colour's bits are written from the highest down into the even places; odd places
            // stay 0. Colour 2, binary 10, puts 1 at place 8 and 0 at place 10.
            genes.GeneSequence[2 * i] = colour >> (GenePairs - 1 - i) & 1;
            genes.GeneSequence[2 * i + 1] = 0;
        }
        return new() { ConfigId = Seed, OwnerToStackMap = { [player.Id] = genes } };
    }
}
