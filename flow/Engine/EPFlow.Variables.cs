/*
 * Gives a flow its own set of variables and reads or writes them for the nodes. MakeVariables
 * copies the file's list when the flow is entered, and FreeVariables returns the copies on reset.
 * A unite holds either a constant or a reference to a variable; the unite methods decide by useVar
 * and find variables through Existing and GetVar, which look them up by index.
 */
namespace Weftwright.Logic;

partial class EPFlow
{
    /// <summary>The variable that a record names by its place in the file's list.</summary>
    public T? GetVar<T>(FlowVariable? config) where T : FlowVariable
    {
        if (config == null)
            return null;
        var index = config.variableRes?.index ?? -1;
        // The cast turns -1 into 4294967295, so one comparison catches both a missing index and
        // one past the end.
        if ((uint)index >= (uint)variables.Count)
            throw new FlowFileException($"There is no variable {index} '{config.variableRes?.name}'.");
        // An empty place gives null, which Existing turns into an exception. A variable of the
        // wrong type throws here.
        return variables[index] switch
        {
            null => null,
            T variable => variable,
            var other => throw new FlowFileException($"Variable {index} '{config.variableRes?.name}' is a {other.GetType().Name}, not a {typeof(T).Name}."),
        };
    }

    /// <summary>
    /// A missing record, or useVar with no variable named, gives false. The int, float and vector
    /// versions likewise give zero.
    /// </summary>
    public bool GetVarBoolUnite(VariableBoolUnite? unite) => unite?.boolUniteRes is { } res && (res.useVar ? Existing<VariableBool>(res.var)?.Value ?? false : res.value);

    public int GetVarIntUnite(VariableIntUnite? unite) => unite?.intUniteRes is { } res ? res.useVar ? Existing<VariableInt>(res.var)?.Value ?? 0 : res.value : 0;

    public float GetVarFloatUnite(VariableFloatUnite? unite) => unite?.floatUniteRes is { } res ? res.useVar ? Existing<VariableFloat>(res.var)?.Value ?? 0 : res.value : 0;

    public Vector3 GetVarVector3Unite(VariableVector3Unite? unite) =>
        unite?.vector3UniteRes is { } res ? res.useVar ? Existing<VariableVector3>(res.var)?.Value ?? default : res.value : default;

    /// <summary>A constant is changed for every flow of the file.</summary>
    public void SetVarIntUnite(VariableIntUnite? unite, int value)
    {
        if (unite?.intUniteRes is not { } res)
            return;
        if (!res.useVar)
            res.value = value;
        else if (Existing<VariableInt>(res.var) is { } variable)
            variable.Value = value;
    }

    /// <inheritdoc cref="SetVarIntUnite"/>
    public void SetVarFloatUnite(VariableFloatUnite? unite, int value)
    {
        if (unite?.floatUniteRes is not { } res)
            return;
        if (!res.useVar)
            res.value = value;
        else if (Existing<VariableFloat>(res.var) is { } variable)
            variable.Value = value;
    }

    /// <summary>Naming no variable is allowed, naming a missing one is not.</summary>
    T? Existing<T>(T? config) where T : FlowVariable =>
        config == null ? null : GetVar<T>(config) ?? throw new FlowFileException($"Variable {config.variableRes?.index} is missing.");

    /// <summary>They begin at nothing, whatever the file says.</summary>
    protected void MakeVariables()
    {
        variables.Clear();
        // An entry that is no FlowVariable still goes through CloneVariable and takes a place,
        // since indexes must match the file: entry 2 has to stay at variables[2].
        foreach (var variable in flowRes?.variables ?? [])
            variables.Add(EPFlowCacheMgr.Instance.CloneVariable(variable as FlowVariable));
    }

    protected void FreeVariables()
    {
        foreach (var variable in variables)
            EPFlowCacheMgr.Instance.FreeVariable(variable);
        variables.Clear();
    }
}
