using Halvor.Table;
using Orvex.ZGame;

namespace Weftwright.Logic;

/// <summary>Leaves the answer to the game's own conditions. Kinds differ in what they hand over.</summary>
public partial class EPFlowCondition
{
    public virtual bool CheckCondition() => ZConditionMgr.Instance.CheckSingleCondition(GetConditionArray(), 0, 0, false) != conditionRes!.invert;

    /// <summary>The number of the game's condition and its values.</summary>
    public virtual WritableInt32Array GetConditionArray() => Values();

    protected WritableInt32Array Values(params ReadOnlySpan<int> values)
    {
        var array = new WritableInt32Array();
        array.Add(conditionRes!.type);
        foreach (var value in values)
            array.Add(value);
        return array;
    }
}
