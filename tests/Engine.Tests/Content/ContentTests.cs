/*
 * Builds small content folders written out in the tests, loads the results through the engine and
 * compares them with the sources. A test that needs content starts from a ContentFolder of path
 * and text pairs and adds binary files such as pictures before the build. It then calls Build for
 * packages on disk, or Open to load from them too. Build tests read the index, the catalog or raw
 * bundle bytes; load tests go through content.Load, SceneManager or AssetBundle and check
 * content.Log, where failed loads are reported. Damage tests change package bytes after the build,
 * at places counted from the bundle's index entry.
 */
using VeltContent;
using VeltContent.Images;
using VeltEngine;
using VeltEngine.Files;

namespace Engine.Tests.Content;

public sealed class ContentTests
{
    /// <summary>One red and one half transparent texel below a row of white ones.</summary>
    static byte[] Png()
    {
        // Pixel rows run from the bottom up, so the first two colours form the lower row; the
        // atlas test relies on red being the texel at the sprite's origin.
        var texture = new Texture2D(2, 2, TextureFormat.RGBA32, false);
        texture.SetPixels<Color32>([new(255, 0, 0, 255), new(0, 0, 255, 128), new(255, 255, 255, 255), new(255, 255, 255, 255)]);
        return ImageCodec.Png(texture);
    }

    /// <summary>
    /// The buffer holds three positions of 12 bytes (36) and then three 16-bit indices (6), which
    /// makes the 42 bytes declared. An edit to one length has to keep the views and the accessors
    /// in step.
    /// </summary>
    const string Triangle = """
        { "asset": { "version": "2.0" }, "buffers": [{ "byteLength": 42, "uri": "data:application/octet-stream;base64,AAAAAAAAAAAAAAAAAACAPwAAAAAAAAAAAAAAAAAAAEAAAAAAAAABAAIA" }],
          "bufferViews": [{ "buffer": 0, "byteLength": 36 }, { "buffer": 0, "byteOffset": 36, "byteLength": 6 }],
          "accessors": [{ "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3", "min": [0, 0, 0], "max": [1, 2, 0] }, { "bufferView": 1, "componentType": 5123, "count": 3, "type": "SCALAR" }],
          "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 }, "indices": 1 }] }] }
        """;

    /// <summary>
    /// The picture pictures/dot is referred to here but is binary, so a test adds it before it
    /// builds. The texts lean on each other and on exact values in the assertions: box includes
    /// label, paint uses the picture, and first and second form a circle. The comment and the
    /// trailing commas in box are deliberate input for the reader.
    /// </summary>
    static ContentFolder Sample() => new(
        ("assets/things/box.tmplet.json", """
            // All forms of values and references.
            { "name": "box", "layer": "Water", "tag": "test", "position": [1, 2, 3], "angles": [0, 90, 0],
              "components": {
                "Everything": {
                  "Number": 12, "Large": 9007199254740993, "Flag": true, "Text": "ünï", "Wrap": "Mirror", "Vector": [1, 2, 3], "Turn": [0, 0, 0, 1],
                  "Tint": "#FF000080", "Layers": ["Water", "UI"], "Curve": [[0, 1], [1, 3]], "hidden": 4,
                  "Record": { "Text": "in place", "Place": "#inner/end" },
                  "Pairs": [{ "A": 1 }, { "B": 2 }], "Entries": [null, { "Text": "second" }],
                  "Others": { "all": ["#end", "#box"] }, "Counts": { "Clamp": 3 },
                  "Node": "#label", "Mesh": "models/triangle", "Texture": "pictures/dot", "Sprite": "pictures/dot",
                  "Material": "things/paint", "Template": "things/label", "Data": "data/first",
                },
                "Everything 2": { "Text": "another" } },
              "children": [
                { "name": "inner", "active": false, "children": [{ "name": "end", "components": { "Everything": { "Text": "end" } } }] },
                { "template": "things/label", "name": "label", "set": { "text/Everything.Text": "changed", "Everything.Node": "#inner" } } ] }
            """),
        ("assets/things/label.tmplet.json", """
            { "name": "original", "components": { "Everything": { "Text": "label", "Node": "#text", "Template": "#original.Everything" } },
              "children": [{ "name": "text", "components": { "Everything": { "Text": "plain", "Number": 1 } } }] }
            """),
        ("assets/things/paint.mat.json", """
            { "shader": "Velt/Unlit", "queue": 2700, "keywords": ["_FOG"], "properties": { "_Color": "#00FF00", "_Clip": 0.5, "_MainTex": "pictures/dot", "_MainTex_ST": [2, 3, 0.5, 0] } }
            """),
        ("assets/data/first.asset.json", """
            { "class": "Chain", "Text": "first", "Next": "more/second", "Owned": ["#a", "#b"], "objects": { "a": { "class": "Chain", "Text": "a", "Next": "#b" }, "b": { "class": "Chain" } } }
            """),
        ("assets/more/second.asset.json", """{ "class": "Chain", "Text": "second", "Next": "data/first" }"""),
        ("assets/models/triangle.gltf", Triangle),
        ("assets/notes.txt", "plain text"),
        ("assets/scenes/yard.scene.json", """
            { "objects": [{ "name": "ground", "components": { "Everything": { "Text": "scene", "Node": "#tree", "Material": "things/paint" } } }, { "name": "tree", "template": "things/label" }] }
            """),
        ("data/table.bin", "data"), ("lua/ui/main.lua", "return 1"), ("sound/Init.bnk", "sound"),
        ("builtin/config.json", "{}"));

    /// <summary>
    /// Loads one template that uses all stored forms and follows its references into the other
    /// folders. The template is checked first, then an instance of it, because Awake and the world
    /// position belong to the instance.
    /// </summary>
    [Fact]
    public void A_template_comes_back_with_everything_it_refers_to()
    {
        using var content = Sample();
        content.Add("assets/pictures/dot.png", Png());
        content.Open();
        var template = content.Load<Scenode>("things/box")!;
        // A reference that could not be resolved would be reported here, before the detailed
        // checks fail on a null.
        Assert.Empty(content.Log);
        // The layer name Water has become its number, and a loaded template does not count as
        // active, although the file does not switch it off.
        Assert.Equal(("box", 4, "test", false), (template.Name, template.Layer, template.Tag, template.ActiveInHierarchy));
        // A second load of an address gives the object already in memory, not another copy.
        Assert.Same(template, content.Load<Scenode>("things/box"));

        var box = VeltObject.Instantiate(template);
        Assert.Equal(new Vector3(1, 2, 3), box.Transform.Position);
        // A turn of 90 degrees about y takes forward to right; the small tolerance allows for
        // float rounding.
        Assert.True(Vector3.Distance(Vector3.Right, box.Transform.Forward) < 1e-5f);
        var all = box.GetComponent<Everything>()!;
        // Large is 2^53 + 1, which a double cannot hold, so this fails if the number passes
        // through floating point. Hidden shows that a private field marked SerializeField is
        // filled as well.
        Assert.Equal((12, 9007199254740993, true, "ünï", TextureWrap.Mirror, 4), (all.Number, all.Large, all.Flag, all.Text, all.Wrap, all.Hidden));
        // The last two digits of #FF000080 are the alpha, hexadecimal 80 being 128.
        Assert.Equal((new Vector3(1, 2, 3), Quaternion.Identity, (Color)new Color32(255, 0, 0, 128)), (all.Vector, all.Turn, all.Tint));
        Assert.Equal(LayerMask.GetMask("Water", "UI"), all.Layers.Value);
        Assert.Equal(3, all.Curve!.Evaluate(1));
        // The file does not mention Kept, so the 7 from the field initializer has to survive.
        // Place follows the path #inner/end to an object two levels down.
        Assert.Equal(("in place", 7, "end"), (all.Record!.Text, all.Record.Kept, all.Record.Place!.Name));
        // A field left out of a struct is zero: { "A": 1 } gives (1, 0).
        Assert.Equal([(1, 0), (0, 2)], all.Pairs.Select(p => (p.A, p.B)));
        // A null in a list stays null and keeps its place instead of being dropped or replaced by
        // an empty entry.
        Assert.Equal([null, "second"], all.Entries.Select(e => e?.Text));
        // A reference to an object gives its component when the field wants one. For #box that is
        // the first Everything, with the text ünï, not the one written as "Everything 2".
        Assert.Equal(["end", "ünï"], all.Others["all"].Select(o => o.Text));
        Assert.Equal(3, all.Counts[TextureWrap.Clamp]);
        // AfterLoad ran once with Text already filled, then Awake ran once. Had the callback come
        // before the fields, the log would start with "early".
        Assert.Equal("loaded awake", all.Log);

        Assert.Equal((3, 1), (all.Mesh!.VertexCount, all.Mesh.SubMeshCount));
        // The file's bounds from (0, 0, 0) to (1, 2, 0) have their centre at x = 0.5; the import
        // mirrors x, which makes it -0.5.
        Assert.Equal(new Vector3(-0.5f, 1, 0), all.Mesh.Bounds.Center);
        // A picture of 2 x 2 has two levels, 2 x 2 and 1 x 1.
        Assert.Equal((2, 2, "dot"), (all.Texture!.Width, all.Texture.MipCount, all.Texture.Name));
        // One picture address serves both a texture field and a sprite field, and the two share a
        // single texture.
        Assert.Same(all.Texture, all.Sprite!.Texture);
        Assert.Equal(("paint", 2700, 0.5f, true), (all.Material!.Name, all.Material.RenderQueue, all.Material.GetFloat("_Clip"), all.Material.IsKeywordEnabled("_FOG")));
        Assert.Same(all.Texture, all.Material.GetTexture(Shader.PropertyId("_MainTex")));
        // The first two of the four _MainTex_ST numbers are the scale.
        Assert.Equal(new Vector2(2, 3), all.Material.GetTextureScale(Shader.PropertyId("_MainTex")));
        // A template address in a component field gives the component on that template's root.
        Assert.Equal("label", all.Template!.Text);
        // first and second refer to each other, so following Next twice has to end at the same
        // object; a loader that copied or recursed would fail here.
        Assert.Same(all.Data, all.Data!.Next!.Next);
        // Objects inside one data file are shared too: a's Next and the second owned entry are
        // both b.
        Assert.Same(all.Data.Owned[1], all.Data.Owned[0].Next);

        // The included template keeps its own references, and only this use of it is changed.
        var label = all.Node!;
        // The included root is called label instead of original, its Node was set from #text to
        // #inner, and the nested text was changed by its path. Number is still 1, so a set touches
        // the named field alone.
        Assert.Equal(("label", "inner", "changed", 1), (label.Name, label.GetComponent<Everything>()!.Node!.Name,
            label.Transform.Find("text")!.GetComponent<Everything>()!.Text, label.Transform.Find("text")!.GetComponent<Everything>()!.Number));
        // Inside the template this reference names its own root component. In the included copy it
        // has to point to the copy, even though the root was renamed.
        Assert.Same(label.GetComponent<Everything>(), label.GetComponent<Everything>()!.Template);
        // The template loaded on its own still says plain, which shows that the set did not write
        // into the shared asset.
        Assert.Equal("plain", all.Template.Node!.GetComponent<Everything>()!.Text);
        Assert.Equal("plain text", content.Load<LoadedText>("notes")!.Text);
    }

    /// <summary>A file that changes, or goes when it has no new text.</summary>
    static readonly (string File, string Old, string? New)[] changes =
    [
        ("assets/things/label.tmplet.json", "plain", "changed"),             // others include it
        ("assets/models/triangle.gltf", "\"max\": [1, 2, 0]", "\"max\": [1, 2, 0], \"name\": \"places\""),
        ("assets/things/paint.mat.json", "2700", "2800"),
        ("assets/more/second.asset.json", "\"data/first\"", "null"),         // the folders no longer need each other
        ("assets/more/second.asset.json", "null", "\"data/first\""),
        ("assets/pictures/dot.tex.json", "false", "true"),
        ("assets/notes.txt", "", null),
        ("data/table.bin", "data", "more"),
    ];

    /// <summary>
    /// Applies the changes one after another to the same sources, so their order counts: the circle
    /// is broken by writing null and restored by replacing that null. After each one, a build that
    /// may use the previous build's results must give the same bytes as a build from nothing.
    /// </summary>
    [Fact]
    public void After_a_change_the_last_build_helps_and_nothing_old_stays()
    {
        using var content = Sample();
        content.Add("assets/pictures/dot.png", Png());
        // Written out with "linear": false because a later change turns that word into true.
        content.Add("assets/pictures/dot.tex.json", """{ "linear": false }"""u8.ToArray());
        // known and last are kept through all rounds and carry the state of the previous build;
        // whole receives the build that is given no such state.
        string known = TestFolder.Make(), whole = TestFolder.Make(), last = Path.Combine(TestFolder.Make(), "last");
        // The round before any change gives the later ones a previous build to start from.
        Compare();
        foreach (var (name, old, text) in changes)
        {
            var file = content.PathOf(name);
            // The entry without new text has an empty old text, for which Replace would throw, so
            // deletion is decided first.
            if (text == null)
                File.Delete(file);
            else
                File.WriteAllText(file, File.ReadAllText(file).Replace(old, text));
            Compare();
        }

        void Compare()
        {
            new ContentBuild(content.PathOf(""), known) { Last = new(last, "") }.Run();
            new ContentBuild(content.PathOf(""), whole).Run();
            // A file missing from known fails as well, because reading it throws.
            foreach (var file in Directory.GetFiles(whole, "*", SearchOption.AllDirectories))
                Assert.Equal(File.ReadAllBytes(file), File.ReadAllBytes(Path.Combine(known, Path.GetRelativePath(whole, file))));
        }
    }

    /// <summary>
    /// Loads the same scene twice in Single mode. The second round would show left-over roots, or a
    /// log grown past "loaded awake", if objects of the first were used again.
    /// </summary>
    [Fact]
    public void A_scene_loads_by_its_hash_and_is_made_anew_each_time()
    {
        using var content = Sample();
        content.Add("assets/pictures/dot.png", Png());
        content.Open();
        for (var i = 0; i < 2; i++)
        {
            // Scenes are asked for by the hash of their address written as text. Finish has to
            // complete the operation, since the next line reads the active scene.
            ContentFolder.Finish(SceneManager.LoadSceneAsync(NameHash.Of("scenes/yard").ToString(), LoadSceneMode.Single)!);
            var roots = SceneManager.ActiveScene.Roots;
            Assert.Equal(["ground", "tree"], roots.Select(r => r.Name));
            // References in a scene cross from one root to another, here to a root that is itself
            // an included template.
            Assert.Same(roots[1], roots[0].GetComponent<Everything>()!.Node);
            Assert.Equal("loaded awake", roots[0].GetComponent<Everything>()!.Log);
        }
        Assert.Empty(content.Log);
    }

    /// <summary>
    /// Uses the program's own sample and shader folders in place of texts written here, so the
    /// object name, vertex count and sign size below follow those files and change with them.
    /// </summary>
    [Fact]
    public void The_sample_scene_shows_its_crates()
    {
        using var content = ContentFolder.OfProgram("assets/samples", "assets/shaders").Open();
        ContentFolder.Finish(SceneManager.LoadSceneAsync(NameHash.Of("samples/yard").ToString(), LoadSceneMode.Single)!);
        // Single also fails when two roots are called near.
        var crate = SceneManager.ActiveScene.Roots.Single(r => r.Name == "near");
        Assert.Equal((24, "crate"), (crate.GetComponent<MeshFilter>()!.SharedMesh!.VertexCount, crate.GetComponent<MeshFilter>()!.SharedMesh!.Name));
        var sign = crate.GetComponentInChildren<VeltEngine.UI.Image>()!;
        Assert.Same(sign.Sprite!.Texture, sign.material.GetTexture(Shader.PropertyId("_MainTex")));
        Assert.Equal(new Vector3(0, 48, 0), sign.Transform.LocalPosition);
        Assert.Equal(new Vector2(64, 64), ((RectTransform)sign.Transform).Rect.Size);
        Assert.Empty(content.Log);
    }

    /// <summary>
    /// Starts the engine without a ContentFolder and loads at once. The second run shows that
    /// built-in resources can be loaded again after a stop.
    /// </summary>
    [Fact]
    public void Built_in_resources_need_no_packages_and_no_waiting()
    {
        for (var run = 0; run < 2; run++)
        {
            EngineHost.Start(new HostOptions { Headless = true });
            var font = BuiltIn.Load<VeltEngine.Sdft.FontAsset>("Fonts & Materials/common SDF")!;
            Assert.True(font.SourceFont!.LineHeight > 0);
            // The font asset refers to the same font object that its own name gives.
            Assert.Same(font.SourceFont, BuiltIn.Load<Font>("Fonts & Materials/wqy-microhei"));
            // A name that exists but is asked for as another type gives null, not an exception.
            Assert.Null(BuiltIn.Load<Scenode>("Fonts & Materials/common SDF"));
            EngineHost.Stop();
        }
    }

    /// <summary>
    /// Damages the scene's bundle on disk before it is first read. The load then has to end with
    /// the earlier scene still active and one message that begins with the package path.
    /// </summary>
    [Fact]
    public void A_scene_that_cannot_be_made_leaves_the_present_one()
    {
        using var content = new ContentFolder(("assets/yard.scene.json", """{ "objects": [{ "name": "a long name, a long name, a long name" }] }"""));
        content.Build();
        var entry = content.Index.Bundles.First(b => b.Name == NameHash.Of("yard"));
        var bytes = File.ReadAllBytes(content.PackageOf(entry));
        // The bundle is a slice of the package file, so its end is Offset + Length; flipping one
        // bit 40 bytes before that changes the byte whatever its value.
        bytes[entry.Offset + entry.Length - 40] ^= 1;
        File.WriteAllBytes(content.PackageOf(entry), bytes);
        ContentFolder.Finish(AssetBundle.LoadFromFileAsync(content.PackageOf(entry), 0, (ulong)entry.Offset));
        // Taken after the bundle is opened and before the scene load, so the comparison covers the
        // scene load alone.
        var present = SceneManager.ActiveScene;
        ContentFolder.Finish(SceneManager.LoadSceneAsync(NameHash.Of("yard").ToString(), LoadSceneMode.Single)!);
        Assert.Equal(present, SceneManager.ActiveScene);
        Assert.StartsWith(content.PackageOf(entry), Assert.Single(content.Log));
    }

    /// <summary>
    /// Checks the index lists, then reads the catalog by hand in the order it is stored: pairs of
    /// asset and bundle, one number that is zero here, and for each bundle the bundles it needs. A
    /// change to the catalog's layout has to be repeated here.
    /// </summary>
    [Fact]
    public void Packages_hold_the_other_files_and_a_catalog_without_circles()
    {
        using var content = Sample();
        content.Add("assets/pictures/dot.png", Png());
        content.Build();
        var index = content.Index;
        // Data files keep their extension in the name, while the script below loses it. Both sides
        // are sorted, so the index order is not tested.
        Assert.Equal(new[] { "catalog.db", "table.bin" }.Select(n => NameHash.Of(n)).Order(), index.Data.Select(e => e.Name).Order());
        Assert.Equal(NameHash.Of("ui/main"), Assert.Single(index.Lua).Name);
        // The pattern matches whatever it gets; it just names the entry so that two of its fields
        // can be compared together.
        Assert.Equal((NameHash.OfLower("Init.bnk"), 1), Assert.Single(index.Sounds) is var s ? (s.Name, s.Package) : default);

        var file = index.Data.First(e => e.Name == NameHash.Of("catalog.db"));
        // The catalog is one slice of a package, so the reader is limited to its offset and
        // length.
        using var catalog = new BinaryReader(new MemoryStream(File.ReadAllBytes(content.PackageOf(file)), file.Offset, file.Length));
        // Tuple elements are evaluated from left to right, which makes the first number read the
        // asset and the second its bundle.
        var bundles = Enumerable.Range(0, catalog.ReadInt32()).Select(_ => (catalog.ReadUInt32(), catalog.ReadUInt32())).ToDictionary();
        // "data" and "more" refer to each other and share a bundle.
        Assert.Equal(bundles[NameHash.Of("data/first")], bundles[NameHash.Of("more/second")]);
        // This number lies between the two tables and has to be read even if it is not checked, or
        // the next count is taken from the wrong place.
        Assert.Equal(0, catalog.ReadInt32());
        // The key is read before the value, and ToArray reads all needs of a bundle before the
        // next key; a lazy sequence would mix up the reads.
        var needs = Enumerable.Range(0, catalog.ReadInt32()).ToDictionary(_ => catalog.ReadUInt32(), _ => Enumerable.Range(0, catalog.ReadInt32()).Select(_ => catalog.ReadUInt32()).ToArray());
        // paint and label share the folder of box and so are not listed; second comes with first's
        // bundle, which leaves three.
        Assert.Equal(new[] { "models/triangle", "pictures/dot", "data/first" }.Select(a => bundles[NameHash.Of(a)]).Order(), needs[bundles[NameHash.Of("things/box")]].Order());
        // The scene does not name the picture itself: it is needed through the material paint.
        Assert.Contains(bundles[NameHash.Of("pictures/dot")], needs[bundles[NameHash.Of("scenes/yard")]]);
    }

    /// <summary>
    /// Two addresses in one folder have equal hashes. Loading by address still finds the first, and
    /// the second is stored under the hash plus one.
    /// </summary>
    [Fact]
    public void Addresses_with_one_hash_are_told_apart()
    {
        using var content = new ContentFolder(("assets/t/Ab.txt", "1"), ("assets/t/BA.txt", "2"));
        // Guards the premise: if the hash function changes, this pair no longer collides and the
        // test needs another.
        Assert.Equal(NameHash.Of("t/Ab"), NameHash.Of("t/BA"));
        content.Open();
        Assert.Equal("1", content.Load<LoadedText>("t/Ab")!.Text);
        var bundle = AssetBundle.Find(NameHash.Of("t"))!;
        Assert.Equal("2", ((LoadedText)ContentFolder.Finish(bundle.LoadAssetAsync((NameHash.Of("t/BA") + 1).ToString(), typeof(LoadedText))).Asset!).Text);
    }

    /// <summary>
    /// An asset under shaders that refers to another folder stops the build. Here the
    /// ContentException comes directly, not inside an AggregateException as for mistakes in
    /// templates.
    /// </summary>
    [Fact]
    public void What_is_always_loaded_needs_nothing_else()
    {
        using var content = new ContentFolder(("assets/shaders/a.asset.json", """{ "class": "Chain", "Next": "t/b" }"""), ("assets/t/b.asset.json", """{ "class": "Chain" }"""));
        Assert.StartsWith("shaders/a", Assert.Throws<ContentException>(content.Build).Message);
    }

    /// <summary>
    /// Settings in folder.tex.json apply to the pictures beside it and join them in one texture,
    /// from which sprites are cut by file name. The folder is readable so that the test can look at
    /// the texels.
    /// </summary>
    [Fact]
    public void Pictures_of_an_atlas_share_its_texture()
    {
        using var content = new ContentFolder(("assets/ui/icons/folder.tex.json", """{ "atlas": "ui/icons", "border": [1, 0, 1, 0], "mips": false, "readable": true }"""));
        content.Add("assets/ui/icons/a.png", Png());
        content.Add("assets/ui/icons/b.png", Png());
        content.Open();
        var atlas = content.Load<SpriteAtlas>("ui/icons")!;
        var sprite = atlas.GetSprite("a")!;
        // The atlas makes a new sprite for each request, while the texture behind it is shared.
        Assert.NotSame(sprite, atlas.GetSprite("a"));
        Assert.Null(atlas.GetSprite("c"));
        Assert.Same(sprite.Texture, content.Load<Sprite>("ui/icons/b")!.Texture);
        Assert.Equal(new Vector4(1, 0, 1, 0), sprite.Border);
        var at = sprite.TextureRect;
        // Texels are stored row by row, so the index is y * width + x; the sprite's origin has to
        // hold the red texel of Png.
        Assert.Equal(new Color32(255, 0, 0, 255), sprite.Texture!.GetPixels<Color32>()[(int)at.Y * sprite.Texture.Width + (int)at.X]);
        // a and b have the same content and still get places of their own.
        Assert.NotEqual(at.Position, atlas.GetSprite("b")!.TextureRect.Position);
    }

    /// <summary>
    /// Averages an opaque red texel with a transparent black one; the last four bytes are the 1 x 1
    /// level. Alpha is 255 / 2, rounded to 128, in both cases. Colours are weighted by alpha, so
    /// red stays 255, but linear data is averaged channel by channel, which gives 128.
    /// </summary>
    [Fact]
    public void Smaller_levels_keep_the_colour_of_what_is_visible()
    {
        var picture = new Picture(2, 1, [255, 0, 0, 255, 0, 0, 0, 0]);
        Assert.Equal([255, 0, 0, 128], picture.WithMips(linear: false)[^4..]);
        Assert.Equal([128, 0, 0, 128], picture.WithMips(linear: true)[^4..]);
    }

    /// <summary>
    /// Each case is one mistake in an otherwise valid template called a, and the build has to
    /// report exactly one error for it. The messages name the fields on the way to the mistake, as
    /// in "Record: Place:".
    /// </summary>
    [Theory]
    [InlineData("""{ "components": { "Nothing": {} } }""", "a: there is no Component class Nothing")]
    [InlineData("""{ "components": { "Everything": { "Log": "" } } }""", "Everything stores no field Log")]
    [InlineData("""{ "components": { "Everything": { "Wrap": "Sideways" } } }""", "Wrap: Sideways is no TextureWrap")]
    [InlineData("""{ "components": { "Everything": { "Number": "many" } } }""", "Number: many is no Int32")]
    [InlineData("""{ "components": { "Everything": { "Record": { "Place": "#up" } } } }""", "Record: Place: there is no object #up")]
    [InlineData("""{ "components": { "Everything": { "Template": "#c" } }, "children": [{ "name": "c" }] }""", "Template: #c has no Everything")]
    [InlineData("""{ "components": { "Everything": { "Mesh": "a" } } }""", "Mesh: there is no Mesh a")]
    [InlineData("""{ "components": { "Everything": { "Node": "#c" } }, "children": [{ "name": "c" }, { "name": "c" }] }""", "#c can be #a/c or #a/c")]
    [InlineData("""{ "children": [{ "template": "a" }] }""", "the template a includes itself")]
    [InlineData("""{ "layer": "Moon" }""", "there is no layer Moon")]
    [InlineData("""{ "colour": 1 }""", "an object has no \"colour\"")]
    [InlineData("""{ "tag": }""", "a.tmplet.json(1,")]
    public void Mistakes_in_templates_are_named_with_file_and_place(string json, string message)
    {
        // The case loses its opening brace and is joined to the name, so { "layer": "Moon" }
        // becomes { "name": "a", "layer": "Moon" }.
        using var content = new ContentFolder(("assets/a.tmplet.json", "{ \"name\": \"a\", " + json[1..]));
        var error = Assert.IsType<ContentException>(Assert.Single(Assert.Throws<AggregateException>(content.Build).InnerExceptions));
        Assert.Contains(message, error.Message);
        Assert.Contains("a.tmplet.json", error.Message);
    }

    /// <summary>
    /// Copies one bundle out of its package, then reads it after each possible cut and with each
    /// byte changed in turn. A reading must either give the right contents or throw
    /// InvalidDataException with the path in front.
    /// </summary>
    [Fact]
    public void Every_cut_and_every_wrong_byte_of_a_bundle_is_noticed()
    {
        using var content = new ContentFolder(
            ("assets/t/a.tmplet.json", """{ "name": "a", "components": { "Everything": { "Text": "text" } } }"""), ("assets/t/b.txt", "text, text, text, text, text, text"));
        content.Build();
        var entry = content.Index.Bundles.First(b => b.Name == NameHash.Of("t"));
        var whole = File.ReadAllBytes(content.PackageOf(entry)).AsSpan(entry.Offset, entry.Length).ToArray();
        var path = Path.Combine(content.Output, "damaged");
        File.WriteAllBytes(path, whole);
        var right = ReadAll();
        for (var i = 0; i < whole.Length; i++)
        {
            File.WriteAllBytes(path, whole[..i]);
            Check();
            var wrong = (byte[])whole.Clone();
            // Exclusive or with a number other than zero always gives a different byte, so no
            // round tests an unchanged file.
            wrong[i] ^= 0x55;
            File.WriteAllBytes(path, wrong);
            Check();
        }

        byte[][] ReadAll()
        {
            // Closed on return, since the next round writes the same path. The entries are read
            // into an array before that.
            using var bundle = new BundleFile(path, 0);
            return [.. bundle.Entries.Select(e => bundle.Read(e))];
        }

        void Check()
        {
            // Bytes between the contents may be missing or anything.
            var error = Record.Exception(() => Assert.Equal(right, ReadAll()));
            if (error != null)
                Assert.StartsWith(path, Assert.IsType<InvalidDataException>(error).Message);
        }
    }

    /// <summary>
    /// Damage at the start keeps the whole bundle from opening, while damage in an asset lets it
    /// open and makes that asset null. Either way there is a single message.
    /// </summary>
    [Theory]
    [InlineData(2)]     // the magic
    [InlineData(-20)]   // the last asset
    public void A_damaged_bundle_gives_one_error_and_no_asset(int at)
    {
        using var content = new ContentFolder(("assets/t/b.txt", "text, text, text, text, text, text"));
        content.Build();
        var entry = content.Index.Bundles.First(b => b.Name == NameHash.Of("t"));
        var bytes = File.ReadAllBytes(content.PackageOf(entry));
        // A negative place counts from the end of the bundle: -20 becomes Offset + Length - 20.
        bytes[entry.Offset + (at < 0 ? entry.Length + at : at)] ^= 1;
        File.WriteAllBytes(content.PackageOf(entry), bytes);
        var bundle = ContentFolder.Finish(AssetBundle.LoadFromFileAsync(content.PackageOf(entry), 0, (ulong)entry.Offset)).Bundle;
        Assert.Equal(at > 0, bundle is null);
        if (bundle is not null)
            Assert.Null(ContentFolder.Finish(bundle.LoadAssetAsync(NameHash.Of("t/b").ToString(), typeof(LoadedText))).Asset);
        Assert.StartsWith(content.PackageOf(entry), Assert.Single(content.Log));
    }

    /// <summary>
    /// b is loaded and dropped, so nothing but the prepared load of a can keep it. Unused assets
    /// are unloaded between Prepare and the steps, and a still has to get its b.
    /// </summary>
    [Fact]
    public void A_load_that_runs_keeps_what_it_found()
    {
        using var content = new ContentFolder(
            ("assets/t/a.asset.json", """{ "class": "Chain", "Text": "a", "Next": "t/b" }"""), ("assets/t/b.asset.json", """{ "class": "Chain", "Text": "b" }"""));
        content.Open();
        LoadOnly(content, "t/b");
        var load = new AssetLoad(new(NameHash.Of("t"), NameHash.Of("t/a"), AssetKind.Data));
        load.Prepare();
        ContentFolder.Finish(Assets.UnloadUnused());
        // Step returns true once the load is done.
        while (!load.Step()) { }
        Assert.Equal("b", ((Chain)load.Result!).Next!.Text);

        // Kept out of line so that no reference to the loaded asset stays in the test's own stack
        // frame and counts as use.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static void LoadOnly(ContentFolder content, string address) => content.Load<Chain>(address);
    }

    /// <summary>
    /// First a read fails on a damaged byte, which is then repaired. Next a bundle is closed under
    /// a prepared load, which must end with no result and leave nothing in the closed bundle. After
    /// reopening, the same address loads, so neither failure was remembered.
    /// </summary>
    [Fact]
    public void A_closed_bundle_gets_nothing_more_and_a_failed_read_is_tried_again()
    {
        using var content = new ContentFolder(("assets/t/a.txt", "text, text, text, text, text, text"));
        content.Open();
        var (entry, key) = (content.Index.Bundles.First(b => b.Name == NameHash.Of("t")), new AssetKey(NameHash.Of("t"), NameHash.Of("t/a"), AssetKind.Text));
        Flip();
        Assert.Null(content.Load<LoadedText>("t/a"));
        Flip();
        var load = new AssetLoad(key);
        load.Prepare();
        var bundle = AssetBundle.Find(key.Bundle)!;
        ContentFolder.Finish(bundle.UnloadAsync(true));
        while (!load.Step()) { }
        Assert.Null(load.Result);
        Assert.False(bundle.IsLoaded(key));
        ContentFolder.Finish(AssetBundle.LoadFromFileAsync(content.PackageOf(entry), 0, (ulong)entry.Offset));
        Assert.NotNull(content.Load<LoadedText>("t/a"));

        void Flip()
        {
            // Sharing for read and write lets this open the package while another handle to it is
            // open.
            using var file = new FileStream(content.PackageOf(entry), FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
            file.Position = entry.Offset + entry.Length - 20;
            var value = file.ReadByte();
            // Reading moved the position on by one, so it goes back to overwrite the same byte. A
            // second call restores the first value.
            file.Position--;
            file.WriteByte((byte)(value ^ 1));
        }
    }

    /// <summary>
    /// The local variable keeps a in use, while b is dropped and gets a new instance number when
    /// loaded again. Unload, unlike UnloadUnused, takes an asset even though a variable still
    /// refers to it.
    /// </summary>
    [Fact]
    public void Unused_assets_go_and_used_ones_stay()
    {
        using var content = new ContentFolder(("assets/t/a.txt", "a"), ("assets/t/b.txt", "b"));
        content.Open();
        var kept = content.Load<LoadedText>("t/a")!;
        var id = IdOf(content, "t/b");
        ContentFolder.Finish(Assets.UnloadUnused());
        Assert.True(kept);
        Assert.Same(kept, content.Load<LoadedText>("t/a"));
        Assert.NotEqual(id, IdOf(content, "t/b"));
        Assets.Unload(kept);
        // The C# reference is not null here; the conversion to bool tells that the asset behind it
        // is gone.
        Assert.False(kept);
        Assert.True(content.Load<LoadedText>("t/a"));

        // Returns a mere number from a method of its own, so no reference to b remains in the
        // caller.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static int IdOf(ContentFolder content, string address) => content.Load<LoadedText>(address)!.InstanceId;
    }
}
