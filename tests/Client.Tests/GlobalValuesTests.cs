/*
 * Reads the metadata of the assemblies beside the test, without running them, to find which
 * properties of Global their code gets, and fails for each one that the GlobalTable content does
 * not state.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.Json;
using Halvor;

namespace Client.Tests;

public sealed class GlobalValuesTests
{
    /// <summary>What the table leaves out is 0, which hardly ever is what was meant.</summary>
    [Fact]
    public void The_table_states_each_value_that_code_reads()
    {
        var options = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        using var table = JsonDocument.Parse(VexorServer.ContentFiles.Open("GlobalTable")!, options);
        var stated = table.RootElement.EnumerateObject().Select(value => value.Name).ToHashSet();
        var read = Directory.GetFiles(AppContext.BaseDirectory, "*.dll").Where(file => !file.EndsWith(".Tests.dll")).SelectMany(ValuesReadBy).ToHashSet();
        // A value known to be read. Without this check, a search that finds nothing would pass the
        // next line.
        Assert.Contains(nameof(Global.RunVelocity), read);
        Assert.Empty(read.Except(stated).Order());
    }

    static IEnumerable<string> ValuesReadBy(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        // Native libraries lie in the same folder and have no metadata to read.
        if (!file.HasMetadata)
            return [];
        var content = file.GetMetadataReader();
        // A call to a getter leaves a member reference such as get_RunVelocity, which is cut to
        // RunVelocity. The list is filled before the file is closed.
        return [.. content.MemberReferences.Select(content.GetMemberReference)
            .Where(member => member.Parent.Kind == HandleKind.TypeReference && Names(content.GetTypeReference((TypeReferenceHandle)member.Parent)))
            .Select(member => content.GetString(member.Name)).Where(name => name.StartsWith("get_")).Select(name => name[4..])];

        bool Names(TypeReference type) => (content.GetString(type.Namespace), content.GetString(type.Name)) == (typeof(Global).Namespace, nameof(Global));
    }
}
