/*
 * Keeps the marks of a map in one dictionary per flag type, keyed by id. AddMapFlag and
 * RemoveMapFlag leave these dictionaries alone and note the wish in two waiting sets. Update calls
 * ApplyWaiting, which carries out a postponed clear, then the additions, then the removals.
 * GetMapFlag therefore does not find a new flag before the next ApplyWaiting. updateAllFlag walks
 * the dictionaries to place, scale and turn the flags.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

// Marks come and go between two frames, however many ask for it meanwhile.
partial class MiniMapBase
{
    protected readonly Dictionary<long, MapFlag> entityFlagDict_ = new(8), notEntityFlagDict_ = new(8), customFlagDict_ = new(8), areaNameFlagDict_ = new(8), positionFlagDict_ = new(8);

    /// <summary>
    /// Compares by reference, so a flag object waits once however often it is added, and rewriting
    /// its fields meanwhile does not upset the set.
    /// </summary>
    readonly HashSet<MapFlag> waitAddFlagSet_ = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Holds keys instead of flags, so that AddMapFlag can withdraw a removal without knowing the
    /// old object.
    /// </summary>
    readonly HashSet<(MapFlagTypeEnum Type, long Id)> waitDeleteFlagSet_ = [];
    bool isWalking, mustClear;

    protected Dictionary<long, MapFlag>? GetFlagDict(MapFlagTypeEnum flagType) => flagType switch
    {
        MapFlagTypeEnum.Entity => entityFlagDict_,
        MapFlagTypeEnum.NotEntity => notEntityFlagDict_,
        MapFlagTypeEnum.Custom => customFlagDict_,
        MapFlagTypeEnum.AreaName => areaNameFlagDict_,
        MapFlagTypeEnum.Position => positionFlagDict_,
        _ => null,
    };

    public void AddMapFlag(int flagType, long id, int typeId, Vector3 pos, MapFlag flag, bool isManualHide)
    {
        var type = (MapFlagTypeEnum)flagType;
        // The number is cast unchecked, so an unknown type ends here, before the flag is touched.
        if (GetFlagDict(type) == null)
            return;
        (flag.TypeId, flag.MapFlagType, flag.Id, flag.WorldPos, flag.IsValid, flag.IsManualHide) = (typeId, type, id, pos, true, isManualHide);
        flag.ResetState(flagScale_, GetRotAngle());
        // Picks the conversion by MapFlagType and reads WorldPos, so both must be assigned before.
        updateSingleFlagPos(flag);
        waitAddFlagSet_.Add(flag);
        // Removals are applied after additions, so a key left here would take the new flag away
        // again. Remove 7, then add 7 in one frame: the key goes, and the old flag, already
        // invalid, is overwritten.
        waitDeleteFlagSet_.Remove((type, id));
    }

    public void RemoveMapFlag(int flagType, long id)
    {
        var type = (MapFlagTypeEnum)flagType;
        foreach (var waiting in waitAddFlagSet_)
            if (waiting.MapFlagType == type && waiting.Id == id)
            {
                waiting.IsValid = false;
                waitAddFlagSet_.Remove(waiting);
                break;
            }
        // A flag that was still waiting is in no dictionary, so nothing is left to delete.
        if (GetMapFlag(flagType, id) is not { } flag)
            return;
        if (Marks(flag, type, id))
            flag.IsValid = false;
        waitDeleteFlagSet_.Add((type, id));
    }

    public MapFlag? GetMapFlag(int flagType, long id) => GetFlagDict((MapFlagTypeEnum)flagType)?.GetValueOrDefault(id);

    public void SetMapFlagVisibleByTypeId(long typeId, bool isActive)
    {
        // Area names are not in this list and keep their visibility.
        foreach (var flags in (ReadOnlySpan<Dictionary<long, MapFlag>>)[entityFlagDict_, notEntityFlagDict_, customFlagDict_, positionFlagDict_])
            foreach (var flag in flags.Values)
                if (flag.TypeId == typeId)
                {
                    flag.IsManualHide = !isActive;
                    flag.UpdateVisible(isActive);
                }
    }

    public void UpdateMapFlagWorldPos(int flagType, long id, Vector3 pos)
    {
        if (GetMapFlag(flagType, id) is not { } flag)
            return;
        flag.WorldPos = pos;
        flag.UpdateFlag(GetFlagPos(pos));
    }

    /// <summary>A script may ask for it while the marks are being placed.</summary>
    public void ClearAllMapFlags()
    {
        // During a walk the request is just noted. ApplyWaiting calls again outside the walk, and
        // that call resets mustClear and empties the dictionaries. The waiting sets stay as they
        // are, so UnInit clears them itself.
        mustClear = isWalking;
        if (isWalking)
            return;
        foreach (var flags in (ReadOnlySpan<Dictionary<long, MapFlag>>)[entityFlagDict_, notEntityFlagDict_, customFlagDict_, areaNameFlagDict_, positionFlagDict_])
            flags.Clear();
    }

    /// <summary>Names of areas and marks that the player sets lie at shares of the picture.</summary>
    protected virtual void updateSingleFlagPos(MapFlag flag) => flag.UpdateFlag(flag.MapFlagType switch
    {
        MapFlagTypeEnum.AreaName => GetPosWithMap(new(flag.WorldPos.X, flag.WorldPos.Y)),
        MapFlagTypeEnum.Custom => GetCustomFlagPos(new(flag.WorldPos.X, flag.WorldPos.Y)),
        _ => GetFlagPos(flag.WorldPos),
    });

    protected virtual void updateAllFlag()
    {
        var angle = GetRotAngle();
        isWalking = true;
        foreach (var flags in (ReadOnlySpan<Dictionary<long, MapFlag>>)[entityFlagDict_, notEntityFlagDict_, customFlagDict_, areaNameFlagDict_, positionFlagDict_])
            foreach (var flag in flags.Values)
                if (flag.IsValid)
                {
                    updateSingleFlagPos(flag);
                    flag.UpdateScale(flagScale_);
                    flag.UpdateRot(angle);
                }
        isWalking = false;
        if (playerArrow_ is { } arrow)
            arrow.LocalScale = new(flagScale_.X, flagScale_.Y, 1);
    }

    /// <summary>One that was given back may stand for something else by now.</summary>
    static bool Marks(MapFlag flag, MapFlagTypeEnum type, long id) => flag.MapFlagType == type && flag.Id == id;

    void ApplyWaiting()
    {
        if (mustClear)
            ClearAllMapFlags();
        // A valid flag that still carries this type and id keeps its place. An invalid one is
        // replaced, and so is an object that was reused: if the entry for 7 now calls itself 9,
        // Marks is false and the newcomer takes 7.
        foreach (var flag in waitAddFlagSet_)
            if (GetFlagDict(flag.MapFlagType) is { } flags && !(flags.GetValueOrDefault(flag.Id) is { IsValid: true } known && Marks(known, flag.MapFlagType, flag.Id)))
                flags[flag.Id] = flag;
        waitAddFlagSet_.Clear();
        foreach (var (type, id) in waitDeleteFlagSet_)
            GetFlagDict(type)?.Remove(id);
        waitDeleteFlagSet_.Clear();
    }
}
