/*
 * Lets code read the placed entities of several tables through one type. The partial declarations
 * at the end attach the interface to the row classes, whose own properties fill it. Members
 * without a body must exist in each of these classes, or the build fails. Those with one step in
 * where a class has no public property of the same name and type, and are then reached only
 * through the interface.
 */
using Halvor.Table;

namespace Halvor;

/// <summary>The columns that the tables of placed entities share. What a table lacks has the value given here.</summary>
public interface IPlacedRow
{
    /// <summary>The entity's id in its scene.</summary>
    int UId { get; }

    /// <summary>The row of the template.</summary>
    int Id { get; }

    int GroupId { get; }
    int SourceType { get; }
    int VisualLayerId { get; }
    NumberArray Position { get; }
    float Rotation { get; }
    int RefreshMode { get; }
    NumberArray RefreshPosition { get; }
    bool RefreshAfterDied { get; }
    int RefreshTimeType { get; }
    NumberArray RefreshTimeParams { get; }
    int CampId { get; }
    int DefaultState { get; }

    float RotationX => 0;
    float RotationZ => 0;
    bool IgnoreVisualLayer => false;
    bool IgnoreFarCull => false;
    bool ClientFarCull => false;
    int MinModelLod => 0;
    bool InsightVisible => false;
    Int32Table? RefreshCondition => null;
    int SpaceLayerIndex => 0;
    /// <summary>
    /// This default and those of IsStatic and OverrideScale are not zero or false; IEntityConfig
    /// gives the same values, so change both together.
    /// </summary>
    bool IsNotGround => true;
    bool IsStatic => true;
    bool CheckViewByGroup => false;
    Int32Table? InteractionTemplateOverride => null;
    Int32Table? StatusInfo => null;
    Int32Table? StatusTransition => null;
    Int32Table? ShowStatusInfo => null;
    StringArray? ShowStatusTransition => null;
    int RandomEntId => 0;
    int DefaultEmote => 0;
    float OverrideScale => -1;
    int BubbleFlow => 0;
}

partial class MonsterEntityTableBase : IPlacedRow;
partial class NpcEntityTableBase : IPlacedRow;
partial class ZoneEntityTableBase : IPlacedRow;
partial class SceneObjectEntityTableBase : IPlacedRow;
partial class CollectionEntityTableBase : IPlacedRow;
partial class TrapEntityTableBase : IPlacedRow;
partial class DummyEntityTableBase : IPlacedRow;
