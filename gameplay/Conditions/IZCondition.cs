using Halvor.Table;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

/// <summary>One kind of condition that tables can ask for.</summary>
public interface IZCondition
{
    EGlobalConditionType ConditionType { get; }

    /// <summary>Whose changes may change the answer.</summary>
    EConditionEventType ConditionEventType { get; }

    /// <param name="first">where in the row the type stands, before its parameters</param>
    bool Check(TableArray<int> row, long uuid, int first);

    /// <summary>Values for the message to a player who does not meet the condition; null for one without.</summary>
    LuaTable? TipsOf(TableArray<int> row, int first);
}
