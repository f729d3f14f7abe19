/*
 * Works out, from the table rows of the worn top, gloves, pants and shoes, which bones to shrink
 * and which clip lengths the body material gets. Refresh stores the four ids; it or OnLoaded then
 * runs Calculate, which undoes the last result, compares the garments in pairs and fills
 * collapsed, curAns_ and curAns2_. setMatDiePiering has to follow Calculate or clearAll, since
 * those change bones and fields but not the material.
 */
using Halvor;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>
/// Keeps garments from showing through each other. What lies below another one at the wrist, the calf or the waist gets its bones
/// there collapsed, and is clipped from there on.
/// </summary>
public sealed class DiePiercingComp : ZModelComp
{
    const int MIN_INDEX = 2, MAX_INDEX = 6, OnePiece = 701;

    /// <summary>
    /// Keeps the bone's local X and flattens the other two axes, so it shrinks to a line and not to
    /// a point.
    /// </summary>
    static readonly Vector3 closeBone = new(1, 0, 0);

    /// <summary>How much of a limb stays, by how far the other garment reaches.</summary>
    static readonly float[] clipParams = [0.92f, 0.72f, 0.52f, 0.32f, 0.12f];

    // Which pair of bones, by how far gloves and shoes reach up.
    static readonly int[] crlClothesScaleIndexParams = [3, 2, 2, 1, 1, 0], crlPantsScaleIndexParams = [3, 2, 1, 1, 0];

    static readonly (string Left, string Right)[] CRL_CLOTHES =
    [
        ("CRT_L_ForeArm_UPPER3", "CRT_R_ForeArm_UPPER3"), ("CRT_L_ForeArm_UPPER2", "CRT_R_ForeArm_UPPER2"),
        ("CRT_L_ForeArm_UPPER1", "CRT_R_ForeArm_UPPER1"), ("CRT_L_Arm_UPPER", "CRT_R_Arm_UPPER"),
    ];

    static readonly (string Left, string Right)[] CRL_PANTS =
    [
        ("CRT_L_Leg_LOWER2", "CRT_R_Leg_LOWER2"), ("CRT_L_Leg_LOWER1", "CRT_R_Leg_LOWER1"),
        ("CRT_L_UpLeg_LOWER2", "CRT_R_UpLeg_LOWER2"), ("CRT_L_UpLeg_LOWER1", "CRT_R_UpLeg_LOWER1"),
    ];

    /// <summary>
    /// The bones shrunk at present. clearAll restores only what is listed here, so shrink bones
    /// through Collapse.
    /// </summary>
    readonly List<string> collapsed = [];
    int clothesId_, glovesId_, pantsId_, shoesId_;
    Vector4 curAns_, curAns2_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    /// <summary>Something else is worn.</summary>
    public void Refresh(int clothes, int gloves, int pants, int shoes)
    {
        (clothesId_, glovesId_, pantsId_, shoesId_) = (clothes, gloves, pants, shoes);
        // Before loading ends only the ids are kept; OnLoaded calculates with them later.
        if (!IsLoadFinished)
            return;
        Calculate();
        setMatDiePiering();
    }

    protected override void OnLoaded()
    {
        Calculate();
        setMatDiePiering();
    }

    protected override void OnUnload()
    {
        // Clearing comes first so that the next call sends zeroed vectors to the body.
        clearAll();
        setMatDiePiering();
    }

    protected override void OnDestroy() => (clothesId_, glovesId_, pantsId_, shoesId_) = (0, 0, 0, 0);

    void Calculate()
    {
        clearAll();
        // Another combine type stops here, with the earlier result already cleared.
        if ((ECombineType)Model.GetAttr<int>(EModelCombineType) != ECombineType.FullCombine)
            return;
        var (top, gloves, shoes) = (Find(clothesId_), Find(glovesId_), Find(shoesId_));
        // A one-piece top doubles as pants only when no pants id is set. A pants id that the table
        // lacks gives null, and legs and waist are left alone.
        var pants = Find(pantsId_) ?? (pantsId_ == 0 && top is { Type: OnePiece } ? top : null);
        if (top != null && gloves != null)
            CoverArms(top, gloves);
        if (pants != null && shoes != null)
            CoverLegs(pants, shoes);
        if (top != null && pants != null)
            CoverWaist(top, pants);
    }

    void CoverArms(FashionTableBase top, FashionTableBase gloves)
    {
        // One of X and Y is written and the other stays 0 from clearAll; equal widths go to the
        // gloves.
        if (top.ArmWidth > gloves.ArmWidth)
            curAns_.Y = FromFarEnd(top.ArmLength);
        else
            curAns_.X = Clip(gloves.ArmLength);
        // Gloves of ArmLength 1 and a top of ArmLength 3 that is no wider give index 2, the
        // ForeArm_UPPER1 pair. From length 6 on, gloves collapse nothing.
        if (gloves.ArmLength <= top.ArmLength && top.ArmWidth <= gloves.ArmWidth && gloves.ArmLength < crlClothesScaleIndexParams.Length)
            Collapse(CRL_CLOTHES[crlClothesScaleIndexParams[gloves.ArmLength]]);
    }

    void CoverLegs(FashionTableBase pants, FashionTableBase shoes)
    {
        // Set from the shoes whichever garment is wider, unlike Z and W below, of which only one
        // is written.
        curAns2_.X = Clip(shoes.LegLength);
        if (pants.LegWidth > shoes.LegWidth)
            curAns_.W = FromFarEnd(pants.LegLength);
        else
            curAns_.Z = Clip(shoes.LegLength);
        // Shoes of LegLength 2 give index 1, the Leg_LOWER1 pair; from 5 on there is none.
        if (shoes.LegLength <= pants.LegLength && pants.LegWidth <= shoes.LegWidth && shoes.LegLength < crlPantsScaleIndexParams.Length)
            Collapse(CRL_PANTS[crlPantsScaleIndexParams[shoes.LegLength]]);
    }

    void CoverWaist(FashionTableBase top, FashionTableBase pants)
    {
        // Equal lengths count for the top unless both are 0, and then neither hip bone is touched.
        // The upper one needs pants that are both longer and strictly wider at the waist.
        if (top.WaistLength >= pants.WaistLength && top.WaistLength != 0)
        {
            if (top.WaistWidth >= pants.WaistWidth)
                Collapse("CRT_Hip_Lower");
        }
        else if (top.WaistLength < pants.WaistLength && pants.WaistWidth > top.WaistWidth)
            Collapse("CRT_Hip_Upper");
    }

    static FashionTableBase? Find(int id) => id != 0 && FashionTableBase.Rows.TryGetValue(id, out var row, false) ? row : null;

    /// <summary>
    /// The unsigned cast makes a negative length huge, so one comparison covers both ends. Length 1
    /// gives 0.72, length 5 gives 0.
    /// </summary>
    static float Clip(int length) => (uint)length < (uint)clipParams.Length ? clipParams[length] : 0;

    /// <summary>
    /// Reads the table backwards: 2 gives 0.12 and 6 gives 0.92, while lengths outside that range
    /// give 0.
    /// </summary>
    static float FromFarEnd(int length) => length is >= MIN_INDEX and <= MAX_INDEX ? clipParams[MAX_INDEX - length] : 0;

    void Collapse((string Left, string Right) pair)
    {
        Collapse(pair.Left);
        Collapse(pair.Right);
    }

    void Collapse(string bone)
    {
        collapsed.Add(bone);
        Model.ModelGoComp?.ModelScenode?.SetLocalScale(bone, closeBone);
    }

    void clearAll()
    {
        foreach (var bone in collapsed)
            Model.ModelGoComp?.ModelScenode?.SetLocalScale(bone, Vector3.One);
        collapsed.Clear();
        (curAns_, curAns2_) = (default, default);
    }

    public void setMatDiePiering()
    {
        if (Model.RenderComp?.Renderers[(int)EModelRenderPart.Combine] is not { } body)
            return;
        body.SetDiePier(curAns_);
        body.SetDiePier2(curAns2_);
    }
}
