using System.Runtime.CompilerServices;

namespace Halvor.Rendering;

/// <summary>
/// Keeps plants of one kind on the graphics device and draws them at once. The device itself finds those that are near enough and
/// in view, unless there are only a few.
/// </summary>
sealed class ZVegetationDrawer : IDisposable
{
    public const int MAX_INPUT_COUNT = 4096;

    const int ThreadsOfGroup = 64, WordsOfArguments = 5, InstanceCount = 1;
    const string ByIndex = "ENABLE_GPUINSTANCE", All = "ENABLE_GPUINSTANCE_WITHOUT_INDEX";

    static readonly int cullInputCount = Shader.PropertyId("_CullInputCount"), cullInput = Shader.PropertyId("_CullInputMatrixs"), cullOutput = Shader.PropertyId("_CullOutputIndexs_01"),
        plants = Shader.PropertyId("_BufLocal2WorldMats"), chosen = Shader.PropertyId("_BufLocal2WorldRefs"), crossStart = Shader.PropertyId("_CrossStart"), crossEnd = Shader.PropertyId("_CrossEnd"),
        size = Shader.PropertyId("_PlantSize");

    readonly uint[] bufWithArgsData_ = new uint[WordsOfArguments];
    readonly ComputeBuffer cullMatrixBuffer_ = new(MAX_INPUT_COUNT, Unsafe.SizeOf<PlantPlace>()), indexBuffer = new(MAX_INPUT_COUNT, sizeof(uint), BufferKind.Append),
        argsBuffer = new(WordsOfArguments, sizeof(uint), BufferKind.IndirectArgs);
    readonly List<ZVegetationDrawerItem> itemList_ = new(8);
    bool isItemsDirty_, isBuffWithArgsDirty_;
    int inputCount_, prezDepthPass_;
    Mesh? drawMesh_;

    /// <summary>Null while the drawer is free.</summary>
    public ZVegetationType? Type { get; private set; }
    bool NeedCull => inputCount_ >= ZVegetationCullPass.Instance!.NeedCullCount;

    /// <returns>How many of the plants between two numbers it has taken: none of another kind, nor when it is full.</returns>
    public int MergeItem(ZVegetationItem item, int startIdx, int end, Mesh mesh)
    {
        var count = Math.Min(end - startIdx, MAX_INPUT_COUNT - inputCount_);
        if (count <= 0 || Type is not null && Type != item.Type)
            return 0;
        if (Type is null)
            prezDepthPass_ = item.Type.DrawMat!.FindPass("Pre - Z");
        Type = item.Type;
        RefreshMesh(mesh);
        itemList_.Add(new(item, startIdx, count));
        inputCount_ += count;
        isItemsDirty_ = isBuffWithArgsDirty_ = true;
        return count;
    }

    /// <summary>Lets go of the plants that are no longer in view.</summary>
    public void RemoveUnseen(int frame)
    {
        for (var i = itemList_.Count - 1; i >= 0; i--)
            if (itemList_[i].Item.SeenIn != frame)
            {
                itemList_[i].Item.IsDrawn = false;
                inputCount_ -= itemList_[i].InputCount;
                (itemList_[i], isItemsDirty_, isBuffWithArgsDirty_) = (itemList_[^1], true, true);
                itemList_.RemoveAt(itemList_.Count - 1);
            }
        if (itemList_.Count == 0)
            Type = null;
    }

    public void RefreshMesh(Mesh mesh)
    {
        if (ReferenceEquals(mesh, drawMesh_))
            return;
        drawMesh_ = mesh;
        bufWithArgsData_[0] = mesh.IndexCount(0);
        isBuffWithArgsDirty_ = true;
    }

    /// <summary>Sends what has changed.</summary>
    public void PrepareData(CommandList cmd)
    {
        if (isItemsDirty_)
        {
            var at = 0;
            foreach (var (item, start, count) in itemList_)
            {
                cmd.SetBufferData(cullMatrixBuffer_, item.Places.AsSpan(start, count), at);
                at += count;
            }
        }
        if (isBuffWithArgsDirty_)
        {
            bufWithArgsData_[InstanceCount] = (uint)inputCount_;
            cmd.SetBufferData<uint>(argsBuffer, bufWithArgsData_);
        }
        isItemsDirty_ = isBuffWithArgsDirty_ = false;
    }

    /// <param name="distance">Share of the distances that the kinds ask for.</param>
    public void Cull(CommandList cmd, ComputeShader computeShader, float distance)
    {
        if (!NeedCull)
            return;
        var (start, end) = Type!.Reach(distance);
        cmd.SetCounter(indexBuffer, 0);
        cmd.SetComputeInt(computeShader, cullInputCount, inputCount_);
        cmd.SetComputeFloat(computeShader, crossStart, start);
        cmd.SetComputeFloat(computeShader, crossEnd, end);
        var bounds = drawMesh_!.Bounds;
        cmd.SetComputeVector(computeShader, size, new(MathF.Max(bounds.Extents.X, bounds.Extents.Z) * 1.5f, bounds.Max.Y, 0));
        cmd.SetComputeBuffer(computeShader, 0, cullInput, cullMatrixBuffer_);
        cmd.SetComputeBuffer(computeShader, 0, cullOutput, indexBuffer);
        cmd.Dispatch(computeShader, 0, (inputCount_ + ThreadsOfGroup - 1) / ThreadsOfGroup, 1, 1);
        cmd.CopyCounter(indexBuffer, argsBuffer, InstanceCount * sizeof(uint));
    }

    public void Draw(CommandList cmd, float distance) => Draw(cmd, distance, 0);

    /// <summary>Nothing but the depth, so that of all the blades before each other only the first is lit.</summary>
    public void DrawDepth(CommandList cmd, float distance) => Draw(cmd, distance, prezDepthPass_);

    void Draw(CommandList cmd, float distance, int pass)
    {
        if (pass < 0 || drawMesh_ is null || Type?.DrawMat is not { } material)
            return;
        var (start, end) = Type.Reach(distance);
        cmd.SetGlobalFloat(crossStart, start);
        cmd.SetGlobalFloat(crossEnd, end);
        cmd.SetGlobalBuffer(plants, cullMatrixBuffer_);
        cmd.SetGlobalBuffer(chosen, indexBuffer);
        cmd.SetKeyword(ByIndex, NeedCull);
        cmd.SetKeyword(All, !NeedCull);
        cmd.DrawMeshIndirect(drawMesh_, 0, material, pass, argsBuffer);
    }

    /// <summary>What is drawn after the plants has its own places again.</summary>
    public static void EndDraw(CommandList cmd)
    {
        cmd.SetKeyword(ByIndex, false);
        cmd.SetKeyword(All, false);
    }

    public void Dispose()
    {
        cullMatrixBuffer_.Dispose();
        indexBuffer.Dispose();
        argsBuffer.Dispose();
    }
}
