using Zproto;

namespace Orvex.ZGame;

/// <summary>What follows from the player's health: the red rim of the picture, and who of the monsters is weaker than he.</summary>
public sealed class PlayerHpWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrPressingOpen), ZAttrCreator.ToIndex(EAttrType.AttrHp), ZAttrCreator.ToIndex(EAttrType.AttrMaxHp)];

    bool oldPressingOpen_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        updatePress();
        Host.GetComponent<PlayerEnvComp>()?.UpdateWeather();
    }

    void updatePress()
    {
        var isOpen = Host.GetAttr<int>(EAttrType.AttrPressingOpen) > 0;
        if (isOpen || oldPressingOpen_)
            foreach (var (_, monster) in ZEntityMgr.Instance.MonsterDict)
                MonsterBePressWatcher.Mark(monster);
        oldPressingOpen_ = isOpen;
    }
}
