using VeltContent;
using VeltEngine;
using VeltEngine.Files;

namespace Engine.Tests.Content;

/// <summary>A small content tree in a folder of its own, built and opened as the client does it.</summary>
sealed class ContentFolder : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
    readonly string root;
    readonly List<string> log = [];

    public ContentFolder(params (string Path, string Text)[] files) : this(null, files) { }

    /// <param name="root">Another folder with content that exists already.</param>
    ContentFolder(string? root, (string Path, string Text)[] files)
    {
        this.root = root ?? folder;
        if (EngineHost.Options is not { Hidden: true })
            EngineHost.Start(new HostOptions { Headless = true });
        Application.LogReceivedThreaded += Listen;
        foreach (var (path, text) in files)
            Add(path, System.Text.Encoding.UTF8.GetBytes(text));
    }

    /// <summary>The content that comes with the program, as far as its paths begin so.</summary>
    public static ContentFolder OfProgram(params string[] only) => new(ProgramContent, []) { Only = only };

    static string ProgramContent
    {
        get
        {
            var at = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(at, "Vexor.slnx")))
                at = Path.GetDirectoryName(at)!;
            return Path.Combine(at, "content");
        }
    }

    /// <summary>Errors and warnings of the engine.</summary>
    public IReadOnlyList<string> Log { get { lock (log) return [.. log]; } }

    public string Output => Path.Combine(folder, "out");
    public PackageIndex Index => PackageIndex.Read(File.ReadAllBytes(Path.Combine(Output, "assets/container/meta.pkg")));
    public string PackageOf(PackageEntry bundle) => Path.Combine(Output, "assets/container", PackageIndex.PackageName(bundle.Package));

    void Listen(LogKind kind, string message, string stack)
    {
        lock (log)
            if (kind != LogKind.Log)
                log.Add(message);
    }

    public void ForgetLog()
    {
        lock (log)
            log.Clear();
    }

    public string PathOf(string file) => Path.Combine(root, file);

    public void Add(string path, byte[] bytes)
    {
        path = Path.Combine(root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    /// <summary>Copies files of the program's content whose paths begin so.</summary>
    public void Take(params string[] starts)
    {
        foreach (var start in starts)
            foreach (var file in Directory.EnumerateFiles(Path.Combine(ProgramContent, Path.GetDirectoryName(start)!), Path.GetFileName(start) + "*", SearchOption.AllDirectories))
                Add(Path.GetRelativePath(ProgramContent, file), File.ReadAllBytes(file));
    }

    public void Build() => new ContentBuild(root, Output) { Only = Only }.Run();

    /// <summary>Null builds all.</summary>
    public string[]? Only { get; init; }

    public ContentFolder Open()
    {
        Build();
        foreach (var bundle in Index.Bundles)
            Assert.NotNull(Finish(AssetBundle.LoadFromFileAsync(PackageOf(bundle), 0, (ulong)bundle.Offset)).Bundle);
        return this;
    }

    public T? Load<T>(string address) where T : VeltObject
    {
        var name = NameHash.Of(address);
        var bundle = Index.Bundles.Select(b => AssetBundle.Find(b.Name)).First(b => b!.Entries.Any(e => e.Name == name));
        return (T?)Finish(bundle!.LoadAssetAsync(name.ToString(), typeof(T))).Asset;
    }

    public static T Finish<T>(T operation) where T : AsyncOperation
    {
        Assert.False(operation.IsDone);
        for (var deadline = Environment.TickCount64 + 10_000; !operation.IsDone;)
        {
            Assert.True(Environment.TickCount64 < deadline, "the operation does not end");
            EngineHost.Step(0.01f);
        }
        return operation;
    }

    public void Dispose()
    {
        Application.LogReceivedThreaded -= Listen;
        EngineHost.Stop();
        Directory.Delete(folder, true);
    }
}
