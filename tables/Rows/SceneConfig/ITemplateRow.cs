/*
 * Lets the generic config bases read different template tables through one set of columns. A table
 * class takes part by an empty partial declaration, and a public property of the same name and
 * type replaces the default. The defaults can be reached only through the interface or a type
 * parameter constrained to it, so a kind that reads Base as its concrete table needs a real
 * column.
 */
using Halvor.Table;

namespace Halvor;

/// <summary>The columns that the tables of entity templates share. What a table lacks has the value given here.</summary>
public interface ITemplateRow
{
    int Id { get; }

    /// <summary>
    /// Spelling counts: a column named ModelId does not replace this, so kinds with such a table
    /// override the config's ModelId.
    /// </summary>
    int ModelID => 0;
    bool IsNotGround => true;
    int DefaultState => 0;
    int DefaultCamp => 0;
    int GoLayer => -1;
    Int32Table? InteractionTemplate => null;
    Int32Table? StatusInfo => null;
    Int32Table? StatusTransition => null;
    Int32Table? ShowStatusInfo => null;
    StringArray? ShowStatusTransition => null;
    Vector2Array? AppearDisAppearCfg => null;
    Vector2Array? DissolutionCfg => null;
    Int32Array? BornClientBuffs => null;
    Int32Array? DeadClientBuffs => null;
    int BornDuration => 0;
    int BodyDuration => 0;
}

partial class MonsterTableBase : ITemplateRow;
partial class NpcTableBase : ITemplateRow;
partial class ZoneTableBase : ITemplateRow;
partial class SceneObjectTableBase : ITemplateRow;
partial class CollectionTableBase : ITemplateRow;
partial class TrapTableBase : ITemplateRow;
partial class DummyTableBase : ITemplateRow;
partial class FieldTableBase : ITemplateRow;
partial class BulletTableBase : ITemplateRow;
partial class BattlePetTableBase : ITemplateRow;
partial class VehicleBaseTableBase : ITemplateRow;
partial class ToyObjectTableBase : ITemplateRow;
partial class HouseAttrTableBase : ITemplateRow;
partial class HousingItemsBase : ITemplateRow;
