/*
 * Tests what depends on the publisher's signature: launch commands, which are good only around a
 * given time, and the list of resource files with their digests. Publisher signs commands and
 * lists for the tests, and the helpers under test must accept these and refuse changed ones. Files
 * for the list lie in a temporary folder of each test.
 */
using VeltEngine;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]   // there is one engine in the process
public sealed class SignatureTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("resources").FullName;
    readonly Publisher publisher = new();

    public SignatureTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose()
    {
        publisher.Dispose();
        EngineHost.Stop();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// The time may differ from 1240 by up to 240 either way, so 1000 and 1480 pass while 999 and
    /// 1481 fail. The parameter's name ignores case. A second time, one that is no number or a
    /// missing scheme is refused although the signature fits.
    /// </summary>
    [Theory]
    [InlineData("vexor://args?a=1&time=1000", true)]
    [InlineData("vexor://args?a=1&TIME=1480", true)]
    [InlineData("vexor://args?a=1&time=999", false)]
    [InlineData("vexor://args?a=1&time=1481", false)]
    [InlineData("vexor://args?a=1&time=1240&time=1", false)]
    [InlineData("vexor://args?a=1&time=now", false)]
    [InlineData("args?time=1240", false)]
    public void A_launch_command_is_good_for_a_while(string command, bool isGood) =>
        Assert.Equal(isGood, SignatureHelper.VerifyLaunchCommand(Publisher.Sign(command), 1240));

    /// <summary>
    /// {0} stands for a whole signed command and {1} for its signature alone. The cases add a
    /// parameter after the signature, reuse it for other text, leave it out, leave it empty, make
    /// it undecodable and give it twice.
    /// </summary>
    [Theory]
    [InlineData("{0}&admin=1")]
    [InlineData("vexor://args?time=1240&b=2&signature={1}")]
    [InlineData("vexor://args?time=1240")]
    [InlineData("vexor://args?time=1240&signature=")]
    [InlineData("vexor://args?time=1240&signature=no%20base64!")]
    [InlineData("{0}&signature={1}")]
    public void A_changed_launch_command_is_refused(string command)
    {
        var good = Publisher.Sign("vexor://args?time=1240");
        Assert.False(SignatureHelper.VerifyLaunchCommand(string.Format(command, good, good.Split("&signature=")[1]), 1240));
    }

    [Fact]
    public void The_publishers_key_comes_with_the_program()
    {
        using var shipped = SignatureHelper.CreateRSAProvider(publisher.ShippedKey()!);
        Assert.Equal(2048, shipped!.KeySize);
    }

    /// <summary>
    /// Runs the check to its end. Null means the list itself was refused, while an empty result
    /// means that no file is wrong.
    /// </summary>
    static List<string>? Invalid(string folder, byte[] list, bool quick, Action<float>? progress = null) =>
        LocalServer.Result(ResourcesMetaHelper.GetInvalidResources(folder, new MemoryStream(list), quick, progress));

    [Fact]
    public void Damaged_files_are_found()
    {
        File.WriteAllText(folder + "/good", "0123456789");
        File.WriteAllText(folder + "/empty", "");
        // Has the right length and differs only at index 5, which the quick check does not look
        // at.
        File.WriteAllText(folder + "/unsampled", "01234-6789");
        // The same damage, but the list marks this file so that even the quick check reads it
        // whole.
        File.WriteAllText(folder + "/forced", "01234-6789");
        // Differs at index 3, which the quick check does look at.
        File.WriteAllText(folder + "/sampled", "012-456789");
        File.WriteAllText(folder + "/short", "012345678");
        var list = Publisher.List(3, [("missing", false, ""), ("empty", false, ""), .. new[] { "good", "unsampled", "forced", "sampled", "short" }.Select(name => (name, name == "forced", "0123456789"))]);
        var progress = new List<float>();
        Assert.Equal(["missing", "forced", "sampled", "short"], Invalid(folder, list, true, progress.Add));
        // Progress is reported once for each of the 7 files, good or bad: 1/7, 2/7 and so on up to
        // 1.
        Assert.Equal([.. Enumerable.Range(1, 7).Select(i => i / 7f)], progress);
        // The full check also finds the change at index 5. The order is that of the list.
        Assert.Equal(["missing", "unsampled", "forced", "sampled", "short"], Invalid(folder, list, false));

        Assert.Equal(7, ResourcesMetaHelper.GetResources(new MemoryStream(list))!.Count);
        Assert.True(ResourcesMetaHelper.ReadResVersion(new MemoryStream(list), out var version, out var build, out var patch, out var patchBuild));
        Assert.Equal(("1.2.3", 7, "1.2.4", 8), (version, build, patch, patchBuild));
        Assert.Equal([], Invalid(folder, Publisher.List(3, ("good", false, "0123456789")), false));
    }

    [Fact]
    public void A_list_that_is_not_the_publishers_is_refused()
    {
        var changed = Publisher.List(3);
        // A byte wraps from 255 to 0 here, so the last byte differs whatever it was.
        changed[^1]++;
        // Besides the changed list: one made with 2 instead of 3, one cut to 100 bytes and an
        // empty one.
        foreach (var list in (byte[][])[changed, Publisher.List(2), changed[..100], []])
        {
            Assert.False(ResourcesMetaHelper.ReadResVersion(new MemoryStream(list), out var version, out _, out _, out _));
            Assert.Null(version);
            Assert.Null(Invalid(folder, list, true));
        }
        // With a key that cannot be read even a good list gives null, not an exception.
        SignatureHelper.OpenKey = () => new MemoryStream("no key"u8.ToArray());
        Assert.Null(ResourcesMetaHelper.GetResources(new MemoryStream(Publisher.List(3))));
    }
}
