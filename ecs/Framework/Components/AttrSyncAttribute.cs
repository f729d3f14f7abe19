namespace Orvex.ZGame.Pure;

/// <summary>The component is copied to related entities; the flags are those of the relations.</summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class AttrSyncAttribute(int syncTypeFlag) : Attribute
{
    public readonly int SyncTypeFlag = syncTypeFlag;
}
