using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>
/// The GL context of the window, or the null device: there resources keep their data in memory and draws only count
/// as done.
/// </summary>
public static partial class GraphicsDevice
{
    const int RequiredVertexBlocks = 2;

    static DebugProc? debugCallback;

    public static GraphicsKind Kind { get; private set; } = GraphicsKind.Null;
    public static bool TextureOriginTop => false;
    public static bool ReversedDepth => false;
    public static bool SupportsSubPasses => false;
    public static bool MobileShaderApi => false;
    public static bool HiddenSurfaceRemoval => false;
    public static bool DisplayRequiresSrgbConversion => false;
    public static bool SupportsCompute => true;
    public static bool SupportsReadback => true;
    public static bool SupportsMipStreaming => true;

    /// <summary>Storage buffers can be read in some stage between vertices and pixels.</summary>
    public static bool HasBuffersInGeometryStages => HasGl && (Gl.GetInteger(GLEnum.MaxTessControlShaderStorageBlocks) > 0
        || Gl.GetInteger(GLEnum.MaxTessEvaluationShaderStorageBlocks) > 0 || Gl.GetInteger(GLEnum.MaxGeometryShaderStorageBlocks) > 0);

    public static Matrix4x4 GpuProjection(Matrix4x4 p, bool intoTexture) => p;

    /// <summary>There is no graphics card.</summary>
    public static bool DrawsWithProcessor { get; private set; } = true;

    public static bool IsProcessor(string name) => Array.Exists(processors, known => name.Contains(known, StringComparison.OrdinalIgnoreCase));

    static readonly string[] processors = ["none", "llvmpipe", "softpipe", "SwiftShader", "Software"];

    /// <summary>Who made the device, by its number on the bus; 0 for those that nobody asks about.</summary>
    public static int VendorId { get; private set; }

    /// <summary>How many threads of a calculation go in step; 0 when the driver does not tell.</summary>
    public static int ComputeSubGroupSize { get; private set; }

    /// <summary>Only to be used where <see cref="HasGl"/> is true.</summary>
    internal static GL Gl { get; private set; } = null!;
    internal static bool HasGl => Kind == GraphicsKind.OpenGLCore;
    internal static string Name { get; private set; } = "none";

    /// <summary>0 when the driver does not tell.</summary>
    internal static int MemoryMb { get; private set; }
    internal static float MaxAnisotropy { get; private set; } = 1;

    /// <summary>Errors the driver reported since the start.</summary>
    internal static int ErrorCount { get; private set; }

    /// <summary>Runs everything without GL.</summary>
    public static void StartNull() => (Kind, DrawsWithProcessor) = (GraphicsKind.Null, true);

    /// <summary>Takes the window's context, which must be current.</summary>
    internal static unsafe void StartOpenGL()
    {
        var gl = GL.GetApi(name => SDL.SDL3.SDL_GL_GetProcAddress(name));
        if (gl.GetInteger(GLEnum.MaxVertexShaderStorageBlocks) < RequiredVertexBlocks)
            throw new DeviceException($"Graphics need {RequiredVertexBlocks} storage blocks in vertex shaders, which {gl.GetStringS(StringName.Renderer)} lacks.");
        Gl = gl;
        Kind = GraphicsKind.OpenGLCore;
        Name = gl.GetStringS(StringName.Renderer) ?? "";
        DrawsWithProcessor = IsProcessor(Name);
        if (gl.IsExtensionPresent("GL_NVX_gpu_memory_info"))
            MemoryMb = gl.GetInteger((GLEnum)0x9048) / 1024;
        VendorId = gl.GetStringS(StringName.Vendor)?.StartsWith("NVIDIA", StringComparison.OrdinalIgnoreCase) == true ? 0x10DE : 0;
        if (gl.IsExtensionPresent("GL_KHR_shader_subgroup"))
            ComputeSubGroupSize = gl.GetInteger((GLEnum)0x9532);
        if (gl.IsExtensionPresent("GL_ARB_texture_filter_anisotropic") || gl.IsExtensionPresent("GL_EXT_texture_filter_anisotropic"))
            MaxAnisotropy = gl.GetFloat((GLEnum)0x84FF);

        gl.Enable(EnableCap.DebugOutput);
        debugCallback = OnMessage;
        gl.DebugMessageCallback(debugCallback, null);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.Enable(EnableCap.FramebufferSrgb);
        gl.Enable(EnableCap.TextureCubeMapSeamless);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        // What a mesh without the stream reads: white, and a frame that looks at the viewer.
        gl.VertexAttrib4(VertexAttribute.Color, 1f, 1f, 1f, 1f);
        gl.VertexAttrib4(VertexAttribute.Normal, 0f, 0f, -1f, 0f);
        gl.VertexAttrib4(VertexAttribute.Tangent, 1f, 0f, 0f, 1f);
    }

    static void OnMessage(GLEnum source, GLEnum type, int id, GLEnum severity, int length, nint message, nint parameter)
    {
        // What a shader compiler says is reported with the shader's file and line.
        if (type != GLEnum.DebugTypeError || source == GLEnum.DebugSourceShaderCompiler)
            return;
        ErrorCount++;
        EngineConsole.LogError($"Graphics: {Marshal.PtrToStringUTF8(message, length)}");
    }
}
