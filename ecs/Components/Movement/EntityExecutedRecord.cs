namespace Orvex.ZGame;

/// <summary>The frames in which handlers last ran for the entity: they do their work once a frame.</summary>
public struct EntityExecutedRecord
{
    public int MoveAttrChanged;
    public int TargetChanged;
}
