namespace Weftwright.Logic;

/// <summary>Idle objects of one class.</summary>
sealed class FlowPool(Type type)
{
    readonly Stack<object> idle = new();

    public int Count => idle.Count;

    public object Take()
    {
        if (idle.TryPop(out var known))
            return known;
        var made = Activator.CreateInstance(type)!;
        if (made is IFlowElement element)
            element.Pool = this;
        return made;
    }

    public void Keep(object obj) => idle.Push(obj);

    public void Clear() => idle.Clear();
}
