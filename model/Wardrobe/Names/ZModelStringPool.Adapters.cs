/*
 * Works out how a worn thing is shifted, turned and scaled to suit the body, hair or clothes
 * beneath it. ReadAdapters fills a table keyed by the hash of the worn thing, whose entries hold
 * indices into one shared array of vectors, and GetModelAdapterParam turns those indices into a
 * placement. GetAdaterParam is the way in for a model: it finds the hashes of what is worn and of
 * what lies below, then asks the pool. While the table is empty, lookups give the default
 * placement.
 */
namespace Orvex.ZGame;

// Hats, masks and wings are made for one body. On others, and over other hair and clothes, they sit a little elsewhere.
partial class ZModelStringPool
{
    const string AdapterFile = "bin/model/modeladapterconfig";
    const float Centimetre = 0.01f;

    readonly Dictionary<uint, ModelAdapterConfMerged> modelAdapterName2Index_ = [];
    Vector3[] modelAdapterVector3s_ = [];

    /// <param name="type">where the thing is worn</param>
    public static AdaterParam GetAdaterParam(ZModel? model, EAttrModelType type)
    {
        if (model == null)
            return AdaterParam.Default;
        var pool = Instance;
        var worn = type == EAttrModelType.EModelCMountArmBand ? model.GetAttr<ModelArmbandEffectData>(type).ArmbandAddress : model.GetAttr<string>(type);
        var below = type switch
        {
            EAttrModelType.EModelCMountHeadWear => HairCompBase.GetCombineHair(model, HairOf(model) ?? ""),
            EAttrModelType.EModelCMountFaceWear or EAttrModelType.EModelCMountMouthWear => pool.GetNameRuntimeHash(GetBodyBuildIndex(model.ModelGender, model.ModeBuild)),
            EAttrModelType.EModelCMountBack or EAttrModelType.EModelCMountTail or EAttrModelType.EModelCMountArmBand => pool.GetNameRuntimeHash(ClothesOf(model)),
            _ => 0u,
        };
        // Zero means that nothing relevant lies below, so the table is not asked, even if it has
        // an entry for the worn thing.
        return below == 0 ? AdaterParam.Default : pool.GetModelAdapterParam(model.ModelGender, below, pool.GetNameRuntimeHash(worn));
    }

    /// <param name="nameHash">of what lies below</param>
    /// <param name="parentHash">of what is worn</param>
    public AdaterParam GetModelAdapterParam(EModelGender gender, uint nameHash, uint parentHash)
    {
        if (!modelAdapterName2Index_.TryGetValue(parentHash, out var adapter))
            return AdaterParam.Default;
        // A place made for exactly this thing below wins over the general one. Without it the
        // gender decides, and whatever is not EF takes AnsM.
        if (!adapter.Specials.TryGetValue(nameHash, out var place))
            place = gender == EModelGender.EF ? adapter.AnsF : adapter.AnsM;
        // Positions are stored in centimetres, so 250 becomes 2.5; rotation and scale are taken as
        // they stand.
        return new(At(place.Position, default) * Centimetre, At(place.Rotation, default), At(place.Scale, Vector3.One));

        Vector3 At(int index, Vector3 otherwise) => index < 0 ? otherwise : index < modelAdapterVector3s_.Length ? modelAdapterVector3s_[index] : default;
    }

    /// <summary>The name of a build, for things that depend on nothing else.</summary>
    public static string GetBodyBuildIndex(EModelGender gender, EModeBuild build) => (gender, build) switch
    {
        (_, EModeBuild.ENone) or (EModelGender.Unknown, _) => "0",
        (EModelGender.EF, _) => $"{(int)build}",
        _ => $"{(int)build + 3}",
    };

    /// <summary>
    /// Joined hair has no single name, so its front part stands for the whole.
    /// </summary>
    static string? HairOf(ZModel model) => model.GetAttr<string>(EAttrModelType.EModelHair) is { Length: > 0 } hair ? hair : model.GetAttr<string>(EAttrModelType.EModelFrontHair);

    static string? ClothesOf(ZModel model) => model.GetAttr<string>((ECombineType)model.GetAttr<int>(EAttrModelType.EModelCombineType) switch
    {
        ECombineType.FullCombine => EAttrModelType.EModelClothes,
        ECombineType.Suit => EAttrModelType.EModelSuit,
        _ => EAttrModelType.EModelHalfSuit,
    });

    void ReadAdapters(BinaryReader file)
    {
        for (var count = file.ReadInt32(); count > 0; count--)
        {
            var worn = file.ReadUInt32();
            var adapter = new ModelAdapterConfMerged(ReadPlace(), ReadPlace(), []);
            // The hash and the place are read before TryAdd decides, so a duplicate still moves
            // the reader on, and the first entry is kept.
            for (var specials = file.ReadUInt16(); specials > 0; specials--)
                adapter.Specials.TryAdd(file.ReadUInt32(), ReadPlace());
            modelAdapterName2Index_.TryAdd(worn, adapter);
        }
        modelAdapterVector3s_ = new Vector3[file.ReadInt32()];
        foreach (ref var vector in modelAdapterVector3s_.AsSpan())
            vector = new((float)file.ReadHalf(), (float)file.ReadHalf(), (float)file.ReadHalf());

        AdapterPlace ReadPlace()
        {
            // Its bits say which of the three follow.
            var has = file.ReadByte();
            // The arguments are read from left to right. With has = 5 (1 + 4) two indices follow,
            // for the first and the third, and the second becomes -1, for which At gives its
            // fallback.
            return new(Next(1), Next(2), Next(4));

            int Next(int bit) => (has & bit) != 0 ? file.ReadUInt16() : -1;
        }
    }
}
