/*
 * Connects a linked GL program with the engine's values. The constructor asks GL once for the
 * active uniforms and blocks, sorts them into plain values, samplers, images and buffer blocks,
 * and gives out units and bindings. Use then runs for a draw: it looks each of them up in a
 * ValueLookup by property id, sends numbers that changed and binds the rest. What was last sent is
 * remembered per uniform by a stamp, which holds only as long as nothing else writes to this
 * program's uniforms.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>A linked program that finds its uniforms, samplers and buffers among the values by name.</summary>
internal sealed unsafe class ShaderProgram
{
    const string TransformSuffix = "_ST", TexelSizeSuffix = "_TexelSize", CounterSuffix = "_Counter";

    /// <summary>
    /// Decides what UploadDefault sends when nobody has set the uniform.
    /// </summary>
    enum Role : byte { Value, TextureTransform, TexelSize }

    /// <summary>
    /// Kept as a mutable struct in an array; Use goes through it by reference, so that changes to
    /// Stamp and Last are not lost in a copy.
    /// </summary>
    struct Uniform
    {
        /// <summary>
        /// Size is the number of array elements, 1 for a plain uniform. TextureId is 0 except for
        /// texel sizes.
        /// </summary>
        public int Location, Id, Size, TextureId;
        public GLEnum Type;
        public Role Role;
        /// <summary>
        /// The shader declares it as a colour, so a single value is made linear on its way to GL.
        /// </summary>
        public bool FromSrgb;
        /// <summary>
        /// Stamp of the value sent last; 0 after a default, and the highest number before anything
        /// was sent.
        /// </summary>
        public ulong Stamp;
        /// <summary>
        /// The default sent last, which counts only while Stamp is 0.
        /// </summary>
        public Vector4 Last;
    }

    /// <summary>
    /// Unit is given out once by the constructor; the texture in it is chosen at each Use.
    /// </summary>
    readonly record struct Sampler(int Id, uint Unit, GLEnum Type);
    readonly record struct Image(int Id, uint Unit, bool IsLayered);
    /// <summary>
    /// IsCounter asks for the counter of a buffer in place of its contents; IsConstant tells
    /// uniform blocks from storage blocks.
    /// </summary>
    readonly record struct Block(int Id, uint Binding, bool IsCounter, bool IsConstant);

    readonly Uniform[] uniforms;
    readonly Sampler[] samplers;
    readonly Image[] images;
    readonly Block[] blocks;

    public uint Handle { get; }

    /// <summary>How many clip distances it sets, which GL must be told to use: to the sides of a rectangle, or to one height.</summary>
    public int ClipDistances { get; }

    /// <summary>
    /// The program must be linked already, or GL has no active uniforms to report.
    /// </summary>
    public ShaderProgram(uint handle, ShaderSource shader)
    {
        Handle = handle;
        var plain = new List<Uniform>();
        var textures = new List<Sampler>();
        var written = new List<Image>();
        var gl = GraphicsDevice.Gl;
        var count = gl.GetProgram(handle, ProgramPropertyARB.ActiveUniforms);
        for (var i = 0u; i < count; i++)
        {
            var name = gl.GetActiveUniform(handle, i, out var size, out var type);
            var location = gl.GetUniformLocation(handle, name);
            if (location < 0)
                continue;   // inside a block
            // GL reports arrays by their first element; values are kept under the plain name, so
            // _Weights[0] becomes _Weights.
            if (name.EndsWith("[0]"))
                name = name[..^3];
            // Buffer textures sit in fixed units of VertexMemory, so they are set once and take no
            // part in the lookup of values.
            if ((GLEnum)type is GLEnum.SamplerBuffer or GLEnum.ImageBuffer)
            {
                gl.ProgramUniform1(handle, location, (GLEnum)type == GLEnum.SamplerBuffer ? VertexMemory.TextureUnit : VertexMemory.ImageUnit);
                continue;
            }
            if (TargetOf((GLEnum)type) != 0)
            {
                // The count before adding is the next free unit, so the units are 0, 1, 2 and so
                // on. The same number goes to GL and into the record.
                gl.ProgramUniform1(handle, location, textures.Count);
                textures.Add(new Sampler(PropertyNames.IdOf(name), (uint)textures.Count, (GLEnum)type));
                continue;
            }
            if (IsImage((GLEnum)type, out var isLayered))
            {
                // Images have units of their own in GL, so these start from 0 again.
                gl.ProgramUniform1(handle, location, written.Count);
                written.Add(new Image(PropertyNames.IdOf(name), (uint)written.Count, isLayered));
                continue;
            }
            var role = name.EndsWith(TransformSuffix) ? Role.TextureTransform : name.EndsWith(TexelSizeSuffix) ? Role.TexelSize : Role.Value;
            // A texel size remembers its texture: _Map_TexelSize looks for the size of _Map. The
            // highest stamp makes the first Use send even a default of zeros.
            plain.Add(new Uniform
            {
                Location = location, Id = PropertyNames.IdOf(name), Size = size, Type = (GLEnum)type, Role = role,
                TextureId = role == Role.TexelSize ? PropertyNames.IdOf(name[..^TexelSizeSuffix.Length]) : 0,
                FromSrgb = shader.Properties.Exists(p => p.Name == name && p.Kind == PropertyKind.Color),
                Stamp = ulong.MaxValue,
            });
            // Stays 0 when neither name is among the active uniforms.
            ClipDistances = name switch { "velt_ClipRect" => 4, "velt_ClipHeight" => 1, _ => ClipDistances };
        }
        uniforms = [.. plain];
        samplers = [.. textures];
        images = [.. written];
        // Needs Handle, which is set first.
        blocks = [.. FindBlocks()];
    }

    /// <summary>Makes the program current with the values of a draw. What it already has is not sent again.</summary>
    public void Use(in ValueLookup values)
    {
        GraphicsDevice.Gl.UseProgram(Handle);
        foreach (ref var uniform in uniforms.AsSpan())
        {
            // Find gives a null reference when there is no value, so this must be tested before
            // anything is read from it.
            ref var value = ref values.Find(uniform.Id);
            if (Unsafe.IsNullRef(ref value))
                UploadDefault(ref uniform, values);
            else if (value.Stamp != uniform.Stamp)
            {
                // Uniforms belong to the program and survive a switch to another one, so an equal
                // stamp means that GL still has the value.
                uniform.Stamp = value.Stamp;
                Upload(uniform, value);
            }
        }
        // Units and binding points are shared by all programs, unlike uniforms, so these are bound
        // again at each Use.
        foreach (ref readonly var sampler in samplers.AsSpan())
            Bind(sampler, values.FindTexture(sampler.Id), values);
        foreach (ref readonly var image in images.AsSpan())
            Bind(image, values);
        foreach (ref readonly var block in blocks.AsSpan())
            Bind(block, values);
    }

    /// <summary>Adds all numbers that a draw would read; false if it reads pictures or buffers too, which change by themselves.</summary>
    public bool Describe(in ValueLookup values, List<int> into)
    {
        // Leaves before anything is added to the list.
        if (samplers.Length + images.Length + blocks.Length > 0)
            return false;
        foreach (ref readonly var uniform in uniforms.AsSpan())
        {
            ref var value = ref values.Find(uniform.Id);
            // Floats are added by their bits, not rounded: 1.0 becomes 1065353216. A missing value
            // adds a single 0, a plain vector four numbers and an array all of its floats.
            if (Unsafe.IsNullRef(ref value))
                into.Add(0);
            else
                into.AddRange(MemoryMarshal.Cast<float, int>(value is { Content: float[] array, Length: > 0 } ? array.AsSpan(0, value.Length) : MemoryMarshal.CreateReadOnlySpan(ref value.Vector.X, 4)));
        }
        return true;
    }

    void UploadDefault(ref Uniform uniform, in ValueLookup values)
    {
        // Scale 1 and offset 0 leave texture coordinates as they are. A texture of 256 by 128
        // gives (1/256, 1/128, 256, 128); without one, the texel size is zero.
        var vector = uniform.Role switch
        {
            Role.TextureTransform => new Vector4(1, 1, 0, 0),
            Role.TexelSize when values.FindTexture(uniform.TextureId) is { } t => new Vector4(1f / t.Width, 1f / t.Height, t.Width, t.Height),
            _ => default,
        };
        // The stamp alone is not enough, as another texture under the same id can change the texel
        // size.
        if (uniform.Stamp == 0 && vector.Equals(uniform.Last))
            return;
        uniform.Stamp = 0;
        uniform.Last = vector;
        Upload(uniform, new ShaderValue { Vector = vector });
    }

    /// <summary>
    /// Sends an array if the value has one, else its vector. Shape and element count come from the
    /// uniform, and the data is cut to fit them.
    /// </summary>
    void Upload(in Uniform uniform, in ShaderValue value)
    {
        var gl = GraphicsDevice.Gl;
        var (columns, rows) = ShapeOf(uniform.Type);
        var needed = columns * rows * uniform.Size;
        Span<float> single = stackalloc float[16];
        scoped ReadOnlySpan<float> floats;
        if (value is { Content: float[] array, Length: > 0 })
        {
            floats = array.AsSpan(0, value.Length);
            // Arrays of vectors come with four floats each, whatever the shader takes.
            if (columns == 1 && rows is 2 or 3)
                floats = Narrow(floats, rows);
        }
        else
        {
            // Only single values are converted from sRGB; arrays go out as they were set.
            Vector4 v = uniform.FromSrgb ? (Vector4)((Color)value.Vector).Linear : value.Vector;
            (single[0], single[1], single[2], single[3]) = (v.X, v.Y, v.Z, v.W);
            // For a matrix, the vector fills the first column; 5, 10 and 15 are the rest of the
            // diagonal of a 4x4 matrix.
            if (columns > 1)
                (single[5], single[10], single[15]) = (1, 1, 1);
            floats = single;
        }
        // A mat3 takes data in multiples of 16 as whole 4x4 matrices: 32 floats become 18.
        if (columns == 3 && floats.Length % 16 == 0)
            floats = UpperLeft(floats);
        // Neither more than the shader declares nor more than there is: a mat4[4] given 32 floats
        // gets 2 matrices, and the other elements keep what they had.
        var count = (uint)Math.Min(uniform.Size, floats.Length / (columns * rows));
        if (count == 0 || needed == 0)
            return;
        // These calls name the program, so it need not be current. Matrices are sent column by
        // column, without transposing.
        fixed (float* f = floats)
            switch (uniform.Type)
            {
                case GLEnum.Float: gl.ProgramUniform1(Handle, uniform.Location, count, f); break;
                case GLEnum.FloatVec2: gl.ProgramUniform2(Handle, uniform.Location, count, f); break;
                case GLEnum.FloatVec3: gl.ProgramUniform3(Handle, uniform.Location, count, f); break;
                case GLEnum.FloatVec4: gl.ProgramUniform4(Handle, uniform.Location, count, f); break;
                case GLEnum.FloatMat4: gl.ProgramUniformMatrix4(Handle, uniform.Location, count, false, f); break;
                case GLEnum.FloatMat3: gl.ProgramUniformMatrix3(Handle, uniform.Location, count, false, f); break;
                default: UploadWhole(uniform, floats, count, rows); break;
            }
    }

    /// <summary>Whole numbers are kept as floats until here.</summary>
    void UploadWhole(in Uniform uniform, ReadOnlySpan<float> floats, uint count, int rows)
    {
        var gl = GraphicsDevice.Gl;
        // Types that come here have one column, so rows is the number of components. Upload has
        // made sure that there are enough floats.
        Span<int> whole = stackalloc int[(int)count * rows];
        // The cast drops the fraction: 2.9 becomes 2 and -1.5 becomes -1.
        for (var i = 0; i < whole.Length; i++)
            whole[i] = (int)floats[i];
        // Unsigned types get the same bits through another pointer type.
        fixed (int* v = whole)
            switch (uniform.Type)
            {
                case GLEnum.Int or GLEnum.Bool: gl.ProgramUniform1(Handle, uniform.Location, count, v); break;
                case GLEnum.IntVec2: gl.ProgramUniform2(Handle, uniform.Location, count, v); break;
                case GLEnum.IntVec3: gl.ProgramUniform3(Handle, uniform.Location, count, v); break;
                case GLEnum.IntVec4: gl.ProgramUniform4(Handle, uniform.Location, count, v); break;
                case GLEnum.UnsignedInt: gl.ProgramUniform1(Handle, uniform.Location, count, (uint*)v); break;
                case GLEnum.UnsignedIntVec2: gl.ProgramUniform2(Handle, uniform.Location, count, (uint*)v); break;
                case GLEnum.UnsignedIntVec3: gl.ProgramUniform3(Handle, uniform.Location, count, (uint*)v); break;
                case GLEnum.UnsignedIntVec4: gl.ProgramUniform4(Handle, uniform.Location, count, (uint*)v); break;
            }
    }

    /// <summary>Of each matrix of four columns the first three, without their last row.</summary>
    static float[] UpperLeft(ReadOnlySpan<float> matrices)
    {
        var result = new float[matrices.Length / 16 * 9];
        // Matrix, column and row are taken from i: for 13 they are 1, 1 and 1, so it reads 16 + 4
        // + 1 = 21.
        for (var i = 0; i < result.Length; i++)
            result[i] = matrices[i / 9 * 16 + i % 9 / 3 * 4 + i % 3];
        return result;
    }

    /// <summary>
    /// Keeps the first floats of each four: 1 to 8 at width 3 become 1, 2, 3, 5, 6, 7. An
    /// incomplete last vector is dropped.
    /// </summary>
    static float[] Narrow(ReadOnlySpan<float> vectors, int width)
    {
        var result = new float[vectors.Length / 4 * width];
        for (var i = 0; i < vectors.Length / 4; i++)
            vectors.Slice(i * 4, width).CopyTo(result.AsSpan(i * width));
        return result;
    }

    static void Bind(in Sampler sampler, Texture? texture, in ValueLookup values)
    {
        var target = TargetOf(sampler.Type);
        // A sampler can only read its own kind of texture, so one of another kind is replaced just
        // like a missing one.
        if (texture is null || texture.GlTarget != target)
            texture = target switch
            {
                GLEnum.TextureCubeMap => Cubemap.Default,
                GLEnum.Texture2DArray => DefaultTextures.Array,
                GLEnum.Texture3D => DefaultTextures.Volume,
                _ => Texture2D.White,
            };
        var compares = sampler.Type is GLEnum.Sampler2DShadow or GLEnum.Sampler2DArrayShadow or GLEnum.SamplerCubeShadow;
        // Shadow samplers compare against depth, so they get the depth of a render texture that
        // has one. Other samplers get it only when the values ask for it.
        var handle = texture is RenderTexture { HasDepth: true } rendered && (compares || values.WantsDepth(sampler.Id)) ? rendered.DepthHandle : texture.Handle;
        // The texture is also being drawn to; the barrier makes what was written so far visible to
        // the reads that follow.
        if (RenderTargets.IsAttached(texture))
            GraphicsDevice.Gl.TextureBarrier();
        TextureUnits.Bind(sampler.Unit, texture, handle, compares);
    }

    /// <summary>Without a texture, what the program writes is lost.</summary>
    static void Bind(in Image image, in ValueLookup values)
    {
        ref var value = ref values.Find(image.Id);
        // The value's vector picks what is bound: X is the mip level and Y the layer, with
        // negative layers taken as 0. Layered images are bound whole, so Y does not matter to
        // them.
        if (Unsafe.IsNullRef(ref value) || value.Content is not Texture texture || !texture)
            GraphicsDevice.Gl.BindImageTexture(image.Unit, 0, 0, false, 0, BufferAccessARB.ReadWrite, InternalFormat.R32ui);
        else
            GraphicsDevice.Gl.BindImageTexture(image.Unit, texture.Handle, (int)value.Vector.X, image.IsLayered, image.IsLayered ? 0 : Math.Max((int)value.Vector.Y, 0),
                BufferAccessARB.ReadWrite, (InternalFormat)GlFormat.Of(texture.Format).Storage);
    }

    static void Bind(in Block block, in ValueLookup values)
    {
        // Without a buffer, the binding point is left as it was.
        if (values.FindBuffer(block.Id) is not { } buffer)
            return;
        var target = block.IsConstant ? BufferTargetARB.UniformBuffer : BufferTargetARB.ShaderStorageBuffer;
        GraphicsDevice.Gl.BindBufferBase(target, block.Binding, block.IsCounter ? buffer.CounterHandle : buffer.Handle);
    }

    /// <summary>
    /// Gives each block its binding point and records which buffer belongs there.
    /// </summary>
    List<Block> FindBlocks()
    {
        var found = new List<Block>();
        var gl = GraphicsDevice.Gl;
        foreach (var kind in (ReadOnlySpan<ProgramInterface>)[ProgramInterface.ShaderStorageBlock, ProgramInterface.UniformBlock])
        {
            gl.GetProgramInterface(Handle, kind, ProgramInterfacePName.ActiveResources, out var count);
            // Storage and uniform blocks have separate binding points, so each kind counts from 0.
            var binding = 0u;
            for (var i = 0u; i < count; i++)
            {
                gl.GetProgramResourceName(Handle, kind, i, 128, out uint _, out string name);
                if (kind == ProgramInterface.UniformBlock)
                    gl.UniformBlockBinding(Handle, i, binding);
                else
                    gl.ShaderStorageBlockBinding(Handle, i, binding);
                var isCounter = name.EndsWith(CounterSuffix);
                // A block named _Items_Counter is looked up as _Items, and Bind then takes that
                // buffer's counter. The binding moves on only after GL was told the same number
                // above.
                found.Add(new Block(PropertyNames.IdOf(isCounter ? name[..^CounterSuffix.Length] : name), binding++, isCounter, kind == ProgramInterface.UniformBlock));
            }
        }
        return found;
    }

    /// <summary>
    /// Only matrices have more than one column, which Upload relies on to tell them from vectors.
    /// Single numbers and types not listed count as 1 by 1.
    /// </summary>
    static (int Columns, int Rows) ShapeOf(GLEnum type) => type switch
    {
        GLEnum.FloatVec2 or GLEnum.IntVec2 or GLEnum.UnsignedIntVec2 => (1, 2),
        GLEnum.FloatVec3 or GLEnum.IntVec3 or GLEnum.UnsignedIntVec3 => (1, 3),
        GLEnum.FloatVec4 or GLEnum.IntVec4 or GLEnum.UnsignedIntVec4 => (1, 4),
        GLEnum.FloatMat3 => (3, 3),
        GLEnum.FloatMat4 => (4, 4),
        _ => (1, 1),
    };

    static bool IsImage(GLEnum type, out bool isLayered)
    {
        // Kinds with several layers or faces, which a program may write to all at once.
        isLayered = type is GLEnum.Image3D or GLEnum.Image2DArray or GLEnum.ImageCube or GLEnum.UnsignedIntImage3D or GLEnum.UnsignedIntImage2DArray;
        return isLayered || type is GLEnum.Image2D or GLEnum.UnsignedIntImage2D or GLEnum.IntImage2D;
    }

    /// <summary>What kind of texture a sampler reads; 0 for types that are no samplers.</summary>
    static GLEnum TargetOf(GLEnum type) => type switch
    {
        GLEnum.Sampler2D or GLEnum.Sampler2DShadow or GLEnum.UnsignedIntSampler2D or GLEnum.IntSampler2D => GLEnum.Texture2D,
        GLEnum.Sampler2DArray or GLEnum.Sampler2DArrayShadow or GLEnum.UnsignedIntSampler2DArray => GLEnum.Texture2DArray,
        GLEnum.Sampler3D or GLEnum.UnsignedIntSampler3D => GLEnum.Texture3D,
        GLEnum.SamplerCube or GLEnum.SamplerCubeShadow => GLEnum.TextureCubeMap,
        _ => 0,
    };
}
