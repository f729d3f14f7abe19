/*
 * Writes a text, filled in with the flow's variables, and finishes; an empty text writes nothing.
 */
using System.Globalization;

namespace Weftwright.Logic;

/// <summary>Shows variables in the log while a flow is being written.</summary>
public partial class EPFlowActionLog
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (!string.IsNullOrEmpty(res!.strFormat))
            WriteLine(Format(res.strFormat, res.listVar));
        SetToFinish();
    }

    string Format(string format, List<IFlowVariable>? variables)
    {
        // Without variables the text is not formatted, so braces in it stay as they are.
        if (variables is not { Count: > 0 })
            return format;
        var values = new object?[variables.Count];
        for (var i = 0; i < values.Length; i++)
            values[i] = CurrentFlow!.GetVar<FlowVariable>(variables[i] as FlowVariable);
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, values);
        }
        catch (FormatException e)
        {
            // A bad placeholder, such as {1} with a single variable, yields the error's text and
            // the flow goes on.
            return e.Message;
        }
    }
}
