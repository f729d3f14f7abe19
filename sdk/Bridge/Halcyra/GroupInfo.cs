/*
 * Describes one chat group, as text that GroupEventArgs joins into its own.
 */
namespace Halvor.Plugins.Halcyra.Group;

public readonly record struct GroupInfo(string? GroupId, string? GroupName, string? ExtraJson)
{
    public override string ToString() => $"GroupId: {GroupId}, GroupName: {GroupName}, ExtraJson: {ExtraJson}";
}
