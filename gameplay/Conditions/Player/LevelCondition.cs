using Orvex.ZGame.DI;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

/// <summary>From one level on, up to another one if that is all that follows.</summary>
[RegisterService]
public sealed class LevelCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeUserLevel, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player?.GetAttr<int>(EAttrType.AttrRoleLevel) is { } level && level >= parameters[0] && (parameters.Count != 2 || level <= parameters[1]);

    protected override LuaTable? TipsOf(ConditionParameters parameters) => Tips("val", parameters[0]);
}
