/*
 * Runs compute shaders written as text through command lists and checks the numbers they leave in
 * buffers and textures. Make wraps kernel code into a shader; a list then binds its inputs,
 * dispatches it and is executed. Results come back by GetData or by Readback, whose callbacks wait
 * for a later frame or for WaitAll. Tests that need a graphics device run inside GpuThread.Run,
 * while another starts the engine headless to see what happens without one.
 */
using VeltEngine;

namespace Engine.Tests;

public class ComputeTests
{
    static int shaders;

    static ComputeShader Make(string code) => new(ShaderReader.Read("test.shader", $$"""
        compute "Test/Compute{{++shaders}}"
        {{code}}
        """));

    [Fact]
    public void Kernels_fill_lists_whose_counters_feed_draws() => GpuThread.Run(() =>
    {
        // The fifth step, 1, is added to each number, so 0 to 99 become 1 to 100 before they are
        // chosen. Two groups of 64 make 128 invocations, and the check against _Count keeps the
        // last 28 from reading past the 100 numbers.
        var shader = Make("""
            keywords { _ODD }
            include "velt/compute.glsl"
            kernel "Choose" 64 1 1 {
              layout(std430) readonly buffer _Numbers { uint numbers[]; };
              VELT_APPEND(uint, _Chosen);
              uniform uint _Count; uniform ivec2 _Range; uniform float _Steps[5];
              void main()
              {
                  uint i = gl_GlobalInvocationID.x;
                  if (i >= _Count) return;
                  uint n = numbers[i] + uint(_Steps[4]);
            #ifdef KW_ODD
                  bool wanted = n % 2 == 1;
            #else
                  bool wanted = n % 2 == 0;
            #endif
                  if (wanted && int(n) >= _Range.x && int(n) < _Range.y) velt_append(_Chosen, n);
              }
            }
            """);
        using var numbers = new ComputeBuffer(100, 4);
        using var chosen = new ComputeBuffer(20, 4, BufferKind.Append);
        using var arguments = new ComputeBuffer(5, 4, BufferKind.IndirectArgs);
        var list = CommandList.Get();

        (uint Count, uint[] Chosen) Run(bool odd, int from, int to)
        {
            list.Clear();
            list.SetBufferData<uint>(numbers, [.. Enumerable.Range(0, 50).Select(i => (uint)i)]);
            list.SetBufferData<uint>(numbers, [.. Enumerable.Range(50, 50).Select(i => (uint)i)], 50);
            // The counter outlives a dispatch, so without this a run would append behind the one
            // before.
            list.SetCounter(chosen, 0);
            list.SetComputeInt(shader, Shader.PropertyId("_Count"), 100);
            list.SetComputeInts(shader, Shader.PropertyId("_Range"), from, to);
            list.SetComputeInts(shader, Shader.PropertyId("_Steps"), 0, 0, 0, 0, 1);
            list.SetComputeBuffer(shader, 0, Shader.PropertyId("_Numbers"), numbers);
            list.SetComputeBuffer(shader, 0, Shader.PropertyId("_Chosen"), chosen);
            list.SetKeyword(shader, shader.Keyword("_ODD"), odd);
            list.Dispatch(shader, shader.FindKernel("Choose"), 2, 1, 1);
            // Byte 4 is the second uint, which is why the count is read from words[1].
            list.CopyCounter(chosen, arguments, 4);
            Graphics.Execute(list);
            var (words, found) = (new uint[5], new uint[20]);
            arguments.GetData<uint>(words);
            chosen.GetData<uint>(found);
            // Invocations append in no fixed order, so the values are sorted. Take leaves out what
            // lies beyond the count, which may come from an earlier run.
            return (words[1], [.. found.Take((int)words[1]).Order()]);
        }

        Assert.Equal([10u, 12u, 14u, 16u, 18u], Run(odd: false, 10, 20).Chosen);
        Assert.Equal([95u, 97u, 99u], Run(odd: true, 94, 100).Chosen);
        // 2 to 100 holds 50 even numbers, but the list has room for 20. The counter still runs on
        // to 50, so it can exceed the number of stored values.
        var (count, all) = Run(odd: false, 0, 1000);
        Assert.Equal((50u, 20), (count, all.Distinct().Count()));   // more than there is room for
        CommandList.Return(list);
    });

    [Fact]
    public void Kernels_write_levels_that_others_sample() => GpuThread.Run(() =>
    {
        // Fill writes x, and Halve adds the texels at 2p and 2p + 1, so level 1 holds 2x + 2x + 1
        // = 4x + 1; for x = 3 that is 6 + 7 = 13. The 7 goes to green, which the one-channel
        // format does not keep.
        var shader = Make("""
            kernel "Fill" 8 8 1 {
              uniform writeonly image2D _Out;
              void main() { imageStore(_Out, ivec2(gl_GlobalInvocationID.xy), vec4(gl_GlobalInvocationID.x, 7, 0, 0)); }
            }
            kernel "Halve" 8 8 1 {
              uniform sampler2D _In; uniform writeonly image2D _Out;
              void main()
              {
                  ivec2 p = ivec2(gl_GlobalInvocationID.xy);
                  imageStore(_Out, p, texelFetch(_In, p * 2, 0) + texelFetch(_In, p * 2 + 1, 0));
              }
            }
            """);
        var picture = new RenderTexture(new RenderTextureDescriptor { Width = 16, Height = 16, Format = GraphicsFormat.R32_SFloat, Mips = true, RandomWrite = true });
        var list = CommandList.Get();
        list.SetComputeTexture(shader, 0, Shader.PropertyId("_Out"), picture);
        // Groups of 8 by 8 need 2 by 2 of them for the 16 texels a side, and one for level 1.
        list.Dispatch(shader, 0, 2, 2, 1);
        list.SetComputeTexture(shader, 1, Shader.PropertyId("_In"), picture);
        list.SetComputeTexture(shader, 1, Shader.PropertyId("_Out"), picture, 1);
        list.Dispatch(shader, 1, 1, 1, 1);
        Graphics.Execute(list);
        CommandList.Return(list);

        var rows = new List<float[]>();
        Readback.Request(picture, 0, answer => rows.Add(answer.GetData<float>()[..16].ToArray()));
        Readback.Request(picture, 1, answer => rows.Add(answer.GetData<float>()[..8].ToArray()));
        Readback.WaitAll();
        Assert.Equal(Enumerable.Range(0, 16).Select(x => (float)x), rows[0]);
        Assert.Equal(Enumerable.Range(0, 8).Select(x => 4f * x + 1), rows[1]);
        picture.Release();
    });

    [Fact]
    public void Answers_come_in_later_frames_and_once() => GpuThread.Run(() =>
    {
        using var buffer = new ComputeBuffer(4, 4);
        buffer.SetData<int>([1, 2, 3, 4]);
        var answers = new List<string>();
        void Ask(string name, bool again = false) => Readback.Request(buffer, answer =>
        {
            answers.Add($"{name} {answer.HasError} {string.Join(' ', answer.GetData<int>().ToArray())}");
            if (again)
                Ask(name + " again");
        });
        // An answer holds the buffer as it was when asked: first gets 1 2 3 4 although the 2
        // becomes 5 right after. The request made inside its callback comes later and sees the 5.
        Ask("first", again: true);
        buffer.SetData<int>([5], 1);
        Ask("second");
        Assert.Empty(answers);
        for (var i = 0; i < 100 && answers.Count < 3; i++)
            EngineHost.Step(0.02f);
        // One more frame, in which an answer given twice would show.
        EngineHost.Step(0.02f);
        Assert.Equal(["first False 1 2 3 4", "second False 1 5 3 4", "first again False 1 5 3 4"], answers);
    });

    [Fact]
    public void Without_a_device_calculations_are_traced_and_answers_tell_an_error()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var shader = Make("""kernel "Nothing" 1 1 1 { void main() { } }""");
        using var buffer = new ComputeBuffer(4, 4);
        var errors = 0;
        var list = CommandList.Get();
        list.SetComputeBuffer(shader, 0, Shader.PropertyId("_List"), buffer);
        list.Dispatch(shader, 0, 3, 2, 1);
        // A proper error answer adds 1 and another kind adds 100, so the final 1 means one answer
        // of the right kind. The second step below would reveal a repeat.
        list.RequestReadback(buffer, answer => errors += answer.HasError && answer.GetData<int>().IsEmpty ? 1 : 100);
        Graphics.Execute(list);
        Assert.Contains($"dispatch {shader.Name}.Nothing 3 2 1", list.Dump());
        CommandList.Return(list);
        Assert.Equal(0, errors);
        EngineHost.Step(0.02f);
        EngineHost.Step(0.02f);
        Assert.Equal(1, errors);
    }

    [Fact]
    public void Kernel_that_does_not_compile_is_reported_once_and_left_out() => GpuThread.Run(() =>
    {
        var shader = Make("""kernel "Broken" 1 1 1 { void main() { nonsense; } }""");
        var reports = new List<string>();
        void Listen(LogKind kind, string message, string stack) => reports.Add(message);
        Application.LogReceivedThreaded += Listen;
        var list = CommandList.Get();
        list.Dispatch(shader, 0, 1, 1, 1);
        Graphics.Execute(list);
        // The second run meets the same broken kernel and must add no report.
        Graphics.Execute(list);
        CommandList.Return(list);
        Application.LogReceivedThreaded -= Listen;
        Assert.Contains("test.shader(2)", Assert.Single(reports));
    });

    /// <summary>
    /// In the third case the brace stands where the third thread count belongs; in the last,
    /// neither brace is closed.
    /// </summary>
    [Theory]
    [InlineData("", "no kernel")]
    [InlineData("kernel \"K\" 0 1 1 { }", "threads a side")]
    [InlineData("kernel \"K\" 1 1 { }", "not a number")]
    [InlineData("kernel \"K\" 1 1 1 { {", "does not end")]
    public void Files_that_are_no_compute_shaders_are_refused(string code, string reason) =>
        Assert.Contains(reason, Assert.Throws<FormatException>(() => Make(code)).Message);
}
