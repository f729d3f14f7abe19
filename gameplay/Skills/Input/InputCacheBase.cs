using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps one key that was pressed too early in a state, and presses it again once the state lets it.</summary>
public abstract class InputCacheBase
{
    public PlayerEnt Host { get; set; } = null!;

    public CachedInputKey Cache { get; private set; }

    public abstract bool CanCacheKey(ECachedInputKeyType keyType, int cacheParam);

    public void PushCache(ECachedInputKeyType keyType, int cacheParam) => Cache = new(keyType, cacheParam);

    public void ClearCache() => Cache = default;

    /// <returns>whether the key has been pressed again</returns>
    public bool TryPopCache()
    {
        if (Cache.keyType == ECachedInputKeyType.None || !IsItsTime(Cache.keyType))
            return false;
        var key = Cache;
        Replay(key);
        // Whatever the press has left here goes with it.
        ClearCache();
        return true;
    }

    protected abstract bool IsItsTime(ECachedInputKeyType keyType);

    protected virtual void Replay(CachedInputKey key)
    {
        var input = PlayerInputController.Instance;
        switch (key.keyType)
        {
            case ECachedInputKeyType.Jump:
                input.Jump(true);
                input.Jump(false);
                break;
            case ECachedInputKeyType.Rush:
                // The key itself may have been let go since.
                if (!ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Rush))
                    ZWorld.Instance.FireWorldEvent(EEventLocalType.InputDash, true);
                break;
            case ECachedInputKeyType.Skill:
                ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, key.cacheParam, true);
                if (!input.IsAttackPress)
                    ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, key.cacheParam, false);
                break;
            case ECachedInputKeyType.WeaponChange:
                input.ChangeWeapon();
                break;
        }
    }
}

/// <summary>While a skill runs, as far as its stages say.</summary>
public sealed class SkillInputCache : InputCacheBase
{
    public override bool CanCacheKey(ECachedInputKeyType keyType, int cacheParam) => Has(ESkillLogicState.ESkillAfterCache);

    protected override bool IsItsTime(ECachedInputKeyType keyType) => Has(ESkillLogicState.ESkillAfter) || keyType switch
    {
        ECachedInputKeyType.Skill => Has(ESkillLogicState.ESkillCombo),
        ECachedInputKeyType.WeaponChange => Has(ESkillLogicState.EChangeProfession),
        _ => false,
    };

    protected override void Replay(CachedInputKey key)
    {
        base.Replay(key);
        if (key.keyType == ECachedInputKeyType.Rush)
            PlayerInputController.Instance.Rush(false);
    }

    bool Has(ESkillLogicState state) => (Host.GetSkillLogicState() & 1u << (int)state) != 0;
}

/// <summary>During a dodge, until it can be broken off.</summary>
public sealed class RushInputCache : InputCacheBase
{
    ERushStage Stage => (ERushStage)Host.GetAttr<int>(EAttrLocalType.EAttrRushStage);

    // Whoever presses in a blow may let go late in the dash after it: refused, that press would wait for the next blow.
    public override bool CanCacheKey(ECachedInputKeyType keyType, int cacheParam) =>
        keyType == ECachedInputKeyType.Skill || keyType == ECachedInputKeyType.Rush && Stage == ERushStage.ERushInputCache;

    protected override bool IsItsTime(ECachedInputKeyType keyType) => Stage == ERushStage.ERushCanBreakOff;
}

/// <summary>While the player is struck and cannot act: a dodge alone waits.</summary>
public sealed class StiffInputCache : InputCacheBase
{
    bool CanInterrupt => PlayerCtrlStiff.IsOpenFor(Host, EStiffInterruptStage.EStiffEndInterruptByRush);

    public override bool CanCacheKey(ECachedInputKeyType keyType, int cacheParam) => keyType == ECachedInputKeyType.Rush && !CanInterrupt;

    protected override bool IsItsTime(ECachedInputKeyType keyType) => CanInterrupt;
}
