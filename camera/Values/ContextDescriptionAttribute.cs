/*
 * Attaches to a field or property the context member it stands for, with state, flags and default;
 * the constructor only stores these for code that reads the attribute by reflection.
 */
namespace Orvex.ZGame;

/// <summary>Describes a member of the camera's context.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ContextDescriptionAttribute(EContextMember token, bool isReadOnly, CameraDefine.ECameraState state, int flag, int fieldType, bool isGlobal, string defaultValue, string description) : Attribute
{
    public readonly EContextMember token = token;
    public readonly CameraDefine.ECameraState state = state;
    public readonly int flag = flag, fieldType = fieldType;
    public readonly bool isReadOnly = isReadOnly, isGlobal = isGlobal;
    /// <summary>
    /// The default is text, whatever type the described member has.
    /// </summary>
    public readonly string defaultValue = defaultValue, description = description;
}
