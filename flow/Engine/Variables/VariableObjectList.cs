/*
 * Holds other variables in a list that the first AddObject makes; before that, and after Reset,
 * the count is 0 and every index gives null.
 */
namespace Weftwright.Logic;

/// <summary>Its elements are never stored.</summary>
public partial class VariableObjectList
{
    List<FlowVariable>? rawObjectList;

    public void AddObject(FlowVariable? item)
    {
        if (item != null)
            (rawObjectList ??= []).Add(item);
    }

    /// <summary>
    /// As uint a negative index becomes a huge number, so one comparison guards both ends.
    /// </summary>
    public FlowVariable? GetIndexObject(int index) => rawObjectList != null && (uint)index < (uint)rawObjectList.Count ? rawObjectList[index] : null;

    public override void Reset() => rawObjectList = null;

    partial void ReadCount(ref int value) => value = rawObjectList?.Count ?? 0;
}
