/*
 * Checks that KeptFiles gives back what was written last under any name, even one that looks like
 * a path, and that without a folder it keeps nothing and raises no error.
 */
extern alias server;

using System.Text;
using server::VexorServer.Keeping;

namespace Play.Tests.Server;

public class KeptFilesTests
{
    [Theory]
    [InlineData("maya")]
    [InlineData("../../maya")]
    [InlineData("..")]
    [InlineData("")]
    [InlineData("まやまやまやまやまやまやまやまやまやまやまやまや")]
    public void What_is_written_is_found_again_and_lies_in_the_folder(string name)
    {
        var folder = TestFolder.Make();
        // The root lies one level below the test folder, so a file that climbed out of it by ".."
        // would turn up in the search through the whole folder.
        var root = Path.Combine(folder, "kept");
        new KeptFiles(root).Write("people", name, "1"u8);
        new KeptFiles(root).Write("people", name, "2"u8);
        Assert.Equal("2", Encoding.UTF8.GetString(new KeptFiles(root).Read("people", name)!));
        // With the one before.
        Assert.Equal([Path.Combine(root, "people"), Path.Combine(root, "people")], Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Select(Path.GetDirectoryName));
        // Both versions have to go, or the older one could come back on reading.
        new KeptFiles(root).Delete("people", name);
        Assert.Null(new KeptFiles(root).Read("people", name));
    }

    [Fact]
    public void Without_a_folder_nothing_is_kept()
    {
        var kept = new KeptFiles(null);
        kept.Write("people", "maya", "1"u8);
        Assert.Null(kept.Read("people", "maya"));
    }
}
