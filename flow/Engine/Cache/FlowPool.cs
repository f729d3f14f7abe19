namespace Weftwright.Logic;

/// <summary>Idle objects of one class, and those that will be once nobody can be holding them any more.</summary>
sealed class FlowPool(Type type)
{
    FlowElement? first, held, lastHeld;

    public int Count
    {
        get
        {
            var count = 0;
            for (var element = first; element != null; element = element.Next)
                count++;
            return count;
        }
    }

    public FlowElement Take()
    {
        if (first is not { } element)
        {
            element = (FlowElement)Activator.CreateInstance(type)!;
            element.Pool = this;
            return element;
        }
        first = element.Next;
        element.IsIdle = false;
        element.Forget();
        return element;
    }

    public void Keep(FlowElement element)
    {
        element.Next = first;
        first = element;
    }

    /// <returns>whether it is the first since the last release</returns>
    public bool Hold(FlowElement element)
    {
        element.Next = held;
        held = element;
        if (lastHeld != null)
            return false;
        lastHeld = element;
        return true;
    }

    public void Release()
    {
        lastHeld!.Next = first;
        first = held;
        held = lastHeld = null;
    }

    public void Clear() => first = null;
}
