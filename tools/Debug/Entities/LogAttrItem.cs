/*
 * Holds an attribute's name, data type and value and turns them into a line of text. Instances
 * come from Rent and go back through Recycle, which wipes the flags, the enum values and both
 * builders. Whoever fills an item sets a flag together with its enum value, since Write prints the
 * enums whose flag is set.
 */
using System.Text;
using DAraz.Pool;
using Orvex.ZGame;
using Zproto;

namespace Orvex.Development;

/// <summary>An attribute as one line of text.</summary>
public sealed class LogAttrItem : IObjPooled
{
    public string DataType = "";
    public bool IsModelType, IsLocalType, IsAttrType;
    public EAttrModelType attrModelType;
    public EAttrLocalType attrLocalType;
    public EAttrType attrType;

    /// <summary>The value.</summary>
    public readonly StringBuilder Message = new();
    readonly StringBuilder logContent_ = new();

    public static LogAttrItem Rent() => ZObjectPool<LogAttrItem>.Shared.Rent();

    public void Recycle() => ZObjectPool<LogAttrItem>.Shared.Recycle(this);

    void IObjPooled.OnRent() { }

    void IObjPooled.OnRecycle()
    {
        // Clearing keeps the builders' capacity, so a rented item starts empty without allocating
        // its text buffer again.
        Message.Clear();
        logContent_.Clear();
        IsModelType = IsLocalType = IsAttrType = false;
        (attrModelType, attrLocalType, attrType) = (default, default, default);
    }

    public override string ToString() => Write().ToString();

    /// <summary>The line without a text of its own; good until the next call.</summary>
    public StringBuilder Write()
    {
        logContent_.Clear();
        if (IsAttrType)
            logContent_.Append(Enum.GetName(attrType));
        if (IsLocalType)
            logContent_.Append(Enum.GetName(attrLocalType));
        if (IsModelType)
            logContent_.Append(Enum.GetName(attrModelType));
        // With IsAttrType set, DataType "int" and Message "5", the line is the enum's name, four
        // spaces, then "int:5" and a line break.
        return logContent_.Append("    ").Append(DataType).Append(':').Append(Message).Append('\n');
    }
}
