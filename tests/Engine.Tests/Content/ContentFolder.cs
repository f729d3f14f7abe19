/*
 * Gives a test real content to load: it writes source files to a temporary folder or points to the
 * program's own content, packs them with ContentBuild, and loads assets through a headless engine.
 * The usual path is to construct it or call OfProgram, Add or Take more files, call Open, then
 * Load, and at last Dispose. The engine is shared by the whole process, so one instance should be
 * in use at a time. Errors and warnings are gathered in a list that tests can read through Log.
 */
using VeltContent;
using VeltContent.Store;
using VeltEngine;
using VeltEngine.Files;

namespace Engine.Tests.Content;

/// <summary>A small content tree in a folder of its own, built and opened as the client does it.</summary>
sealed class ContentFolder : IDisposable
{
    /// <summary>
    /// GetData returns null when the setting is missing, hence the nullable cast. Builds of the
    /// program's content use this store; builds of a test's own folder do not.
    /// </summary>
    static readonly ContentStore store = new((string?)AppContext.GetData("Content.Store"));

    /// <summary>Where the program's content lies, by what was built of it. Nobody changes it there.</summary>
    static readonly Dictionary<string, string> builtOnce = [];

    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
    /// <summary>
    /// Where the source files lie: the same as folder for a test's own content, otherwise the
    /// program's content.
    /// </summary>
    readonly string root;
    readonly List<string> log = [];

    public ContentFolder(params (string Path, string Text)[] files) : this(null, files) { }

    /// <param name="root">Another folder with content that exists already.</param>
    ContentFolder(string? root, (string Path, string Text)[] files)
    {
        this.root = root ?? folder;
        Output = Path.Combine(folder, "out");
        // A host that already runs with Hidden set is kept; in other cases, also when there are no
        // options yet, a headless one is started.
        if (EngineHost.Options is not { Hidden: true })
            EngineHost.Start(new HostOptions { Headless = true });
        // Has to be taken back in Dispose, or this instance would go on listening to later tests.
        Application.LogReceivedThreaded += Listen;
        foreach (var (path, text) in files)
            Add(path, System.Text.Encoding.UTF8.GetBytes(text));
    }

    /// <summary>The landscapes, with all that their files name.</summary>
    public static readonly string[] Lands = ["lands/", "assets/shaders", "assets/render", "assets/environment", "assets/effect/dissolve_noise", "assets/effect/plane", "assets/effect/chimney_smoke", "assets/effect/embers",
        "assets/effect/smoke_grey", "assets/effect/smoke.png", "assets/effect/spark_light", "assets/effect/spark.png"];

    /// <summary>The content that comes with the program, as far as its paths begin so.</summary>
    public static ContentFolder OfProgram(params string[] only)
    {
        var content = new ContentFolder(ProgramContent, []);
        // The order counts: the same paths in another order make another key and are built again.
        var key = string.Join(';', only);
        if (!builtOnce.TryGetValue(key, out var built))
        {
            built = Directory.CreateTempSubdirectory("content").FullName;
            PassingFolder.DeleteAtEnd(built);
            new ContentBuild(ProgramContent, built) { Only = only, Store = store }.Run();
            // Entered only after the build has succeeded, so a failed one is tried again at the
            // next call.
            builtOnce.Add(key, built);
        }
        // Output now points to the shared result outside this instance's folder, so Dispose leaves
        // it for later callers.
        content.Output = built;
        return content;
    }

    static string ProgramContent
    {
        get
        {
            var at = AppContext.BaseDirectory;
            // Climbs from the test's binaries to the folder with the solution file. Above the root
            // GetDirectoryName gives null and Path.Combine throws, so the search cannot run
            // forever.
            while (!File.Exists(Path.Combine(at, "Vexor.slnx")))
                at = Path.GetDirectoryName(at)!;
            return Path.Combine(at, "content");
        }
    }

    /// <summary>Errors and warnings of the engine.</summary>
    public IReadOnlyList<string> Log { get { lock (log) return [.. log]; } }

    public string Output { get; private set; }
    /// <summary>
    /// Read from disk at each access, so it needs a finished build and shows the newest one.
    /// </summary>
    public PackageIndex Index => PackageIndex.Read(File.ReadAllBytes(Path.Combine(Output, "assets/container/meta.pkg")));
    public string PackageOf(PackageEntry bundle) => Path.Combine(Output, "assets/container", PackageIndex.PackageName(bundle.Package));

    void Listen(LogKind kind, string message, string stack)
    {
        // Messages may come from other threads; Log copies the list under the same lock.
        lock (log)
            if (kind != LogKind.Log)
                log.Add(message);
    }

    public string PathOf(string file) => Path.Combine(root, file);

    /// <summary>
    /// Writes below root and replaces a file that exists. Not meant for an instance from OfProgram,
    /// whose root is the program's content.
    /// </summary>
    public void Add(string path, byte[] bytes)
    {
        path = Path.Combine(root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    /// <summary>Copies files of the program's content whose paths begin so.</summary>
    public void Take(params string[] starts)
    {
        // The last part of the path becomes a pattern for file names, searched in subfolders too:
        // "assets/effect/smoke" finds smoke* below assets/effect. For a whole folder the path must
        // end with a slash, as in "lands/".
        foreach (var start in starts)
            foreach (var file in Directory.EnumerateFiles(Path.Combine(ProgramContent, Path.GetDirectoryName(start)!), Path.GetFileName(start) + "*", SearchOption.AllDirectories))
                Add(Path.GetRelativePath(ProgramContent, file), File.ReadAllBytes(file));
    }

    public void Build()
    {
        // Content from OfProgram has been built already and is left alone.
        if (root == folder)
            new ContentBuild(root, Output).Run();
    }

    public ContentFolder Open()
    {
        Build();
        // A package can hold several bundles, so each is opened at its own offset.
        foreach (var bundle in Index.Bundles)
            Assert.NotNull(Finish(AssetBundle.LoadFromFileAsync(PackageOf(bundle), 0, (ulong)bundle.Offset)).Bundle);
        return this;
    }

    public T? Load<T>(string address) where T : VeltObject
    {
        var name = NameHash.Of(address);
        // Looks through the opened bundles for the one that has the hashed address, so Open must
        // come first. First throws if none has it.
        var bundle = Index.Bundles.Select(b => AssetBundle.Find(b.Name)).First(b => b!.Entries.Any(e => e.Name == name));
        return (T?)Finish(bundle!.LoadAssetAsync(name.ToString(), typeof(T))).Asset;
    }

    public static T Finish<T>(T operation) where T : AsyncOperation
    {
        // Even a quick operation must not be done at once; it may finish only while the engine
        // steps.
        Assert.False(operation.IsDone);
        Wait.Until(() => operation.IsDone, () => EngineHost.Step(0.01f));
        return operation;
    }

    public void Dispose()
    {
        Application.LogReceivedThreaded -= Listen;
        // The engine stops before the folder is deleted, because it has opened packages in there.
        EngineHost.Stop();
        Directory.Delete(folder, true);
    }
}
