namespace VeltEngine.Lua;

/// <summary>Methods of one name: takes the one whose parameters fit the script's arguments best, the first of equals.</summary>
sealed class OverloadCall(Signature[] signatures) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        Signature? best = null;
        var bestFit = 0;
        foreach (var signature in signatures)
        {
            var fit = signature.FitOf(stack);
            if (fit > bestFit)
                (best, bestFit) = (signature, fit);
        }
        if (best == null)
            throw new ArgumentException($"no form of '{Name}' takes these {stack.Count} arguments");
        return best.Invoke(stack);
    }
}
