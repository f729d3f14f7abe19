/*
 * Connects the family names of the command line with the methods that write them. Program looks up
 * each request in Family.All and calls the delegate with the schema folder, the arguments and the
 * output.
 */
namespace SchemaGen;

/// <summary>One group of generated sources that a project can ask for by name.</summary>
delegate void Family(string schema, string[] arguments, OutputFolder output);

static class FamilyList
{
    /// <summary>
    /// A delegate type cannot declare members, so the extension block is what makes Family.All
    /// possible.
    /// </summary>
    extension(Family)
    {
        public static IReadOnlyDictionary<string, Family> All => all;
    }

    /// <summary>
    /// Keys are matched with their case.
    /// </summary>
    static readonly Dictionary<string, Family> all = new()
    {
        ["enums"] = EnumFamily.Client,
        ["container-enums"] = EnumFamily.Containers,
        ["platform-enums"] = EnumFamily.Platform,
        ["nested-enums"] = EnumFamily.Nested,
        ["tables"] = TableFamily.Rows,
        ["table-objects"] = TableObjectFamily.Write,
        ["protocol-enums"] = ProtoEnumFamily.Write,
        ["messages"] = MessageFamily.Write,
        ["records"] = RecordFamily.Write,
        ["scripts"] = ScriptFamily.Write,
        ["services"] = ServiceFamily.Write,
        ["attributes"] = AttributeFamily.Write,
        ["archives"] = ArchiveFamily.Write,
        ["methods"] = MethodFamily.Write,
        ["game-messages"] = GameMessageFamily.Write,
        ["storages"] = StorageFamily.Write,
        ["camera-rig"] = CameraRigFamily.Write,
        ["camera-controls"] = CameraControlFamily.Write,
    };
}
