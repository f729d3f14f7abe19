/*
 * Generates the C# glue between the game's code and its RPC services. Write sends each service to
 * Stub or Proxy by its name and then writes one file that registers them all in the container.
 * Proxy turns each method into a call that fills a rented request; Stub turns each incoming method
 * id into a call of an injected handler and, where there is a request, a published event. Both
 * build their parameter lists from the fields of the request message, so interface, implementation
 * and event agree. The helpers append to a shared Source, and the braces that one opens may be
 * closed by its caller.
 */
using System.Globalization;

namespace SchemaGen;

/// <summary>Proxies of the services that the client calls, stubs of those that notify it.</summary>
static class ServiceFamily
{
    /// <summary>
    /// Compared with the type names exactly as the schema writes them. These two have no package
    /// and so cannot be found by proto.Message; each use has to be sorted out before that lookup.
    /// </summary>
    const string Nothing = "Nothing", ResultCode = "ResultCode";

    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var proto = ProtoSchema.Read(schema);
        foreach (var service in proto.Services)
        {
            if (IsStub(service))
                output.Write($"Services/{service.Name}Stub.cs", Stub(service, proto));
            else
                output.Write($"Services/{service.Name}Proxy.cs", Proxy(service, proto));
        }
        output.Write("Services/ServiceRegister.RegisterAll.cs", Register(proto));
    }

    static string Proxy(ProtoService service, ProtoSchema proto)
    {
        var name = service.Name;
        var source = Usings("Zproxy").Line($"public interface I{name}Proxy").Line("{");
        foreach (var method in service.Methods)
            source.Line(Signature(method, proto) + ";");
        source.Line("}").Line();

        source.Line($"public sealed class {name}Proxy : ServiceProxy, I{name}Proxy").Line("{");
        Identity(source, service, "override ");
        Filters(source, service);
        source.Line($"protected override bool ReturnsCode(uint methodId) => {IsAny(service.Methods.Where(m => m.Reply == ResultCode).Select(m => m.Id))};").Line();
        // Only replies with a message class get an arm here. For other ids the generated method
        // returns null, and ReturnsCode above tells which of them answer with a bare code.
        Rent(source, "RentReply", service.Methods.Where(m => m.Reply is not (Nothing or ResultCode)).Select(m => (m.Id, proto.Message(m.Reply))));
        foreach (var method in service.Methods)
            Operation(source.Line(), service, method, proto);
        source.Line("}").Line();

        source.Line($"public sealed class {name}ProxyFactory : IProxyFactory").Line("{");
        Identity(source, service, "");
        return source.Line($"public IProxy Create() => new {name}Proxy();").Line("}").Line("}").ToString();
    }

    /// <summary>
    /// Serves both the interface and the class, so the two cannot drift apart. A one-way method
    /// returns void and takes no cancelToken; others return a task of EErrorCode or of a nullable
    /// message. A method that replies Nothing has to be marked one_way, since proto.Message throws
    /// for that name.
    /// </summary>
    static string Signature(ProtoMethod method, ProtoSchema proto)
    {
        var parameters = Fields(method, proto).Select(Parameter).ToList();
        if (!method.OneWay)
            parameters.Add("uint cancelToken");
        var result = method.OneWay ? "void"
            : method.Reply == ResultCode ? "VeltTask<EErrorCode>"
            : $"VeltTask<{proto.Message(method.Reply).Type}?>";
        return $"{result} {method.Name}({string.Join(", ", parameters)})";
    }

    static void Operation(Source source, ProtoService service, ProtoMethod method, ProtoSchema proto)
    {
        source.Line("public " + Signature(method, proto)).Line("{");
        var request = "null";
        if (method.Request != Nothing)
        {
            request = "request";
            source.Line($"var request = {proto.Message(method.Request).Type}.Rent();");
            foreach (var field in Fields(method, proto))
            {
                // The rented request's own list is handed to Return first, because the assignment
                // below replaces it with the caller's list and would drop the reference.
                if (field.IsRepeated)
                    source.Line($"{field.Member}.Return(ref request.{field.Name}!);");
                source.Line($"request.{field.Name} = {Argument(field)};");
            }
        }
        var call = method.OneWay ? "Notify" : method.Reply == ResultCode ? "return CallForCode" : $"return CallForMessage<{proto.Message(method.Reply).Type}>";
        // Only calls that await a reply have these arguments. A method with the unpacked option
        // gets addToFrame: false, any other true.
        var rest = method.OneWay ? "" : $", cancelToken, addToFrame: {(method.Unpacked ? "false" : "true")}";
        source.Line($"{call}(\"{service.Name}::{method.Name}\", 0x{method.Id:x}, {request}{rest});").Line("}");
    }

    static string Stub(ProtoService service, ProtoSchema proto)
    {
        var name = service.Name;
        var events = $"{name}Events";
        var source = Usings("Zservice").Line($"public interface I{name}Stub").Line("{").Line("void OnCreateStub() { }");
        foreach (var method in service.Methods)
            source.Line().Line($"void {method.Name}({string.Join(", ", Fields(method, proto).Select(Parameter).Prepend("IStubCall call"))});");
        source.Line("}").Line();

        source.Line($"public sealed class {name}Stub : ServiceStub").Line("{").Line("[Inject]").Line($"public I{name}Stub? StubImpl {{ get; set; }}").Line();
        // Property, event type and broker registration are tied together by the method's name, so
        // a change to this pattern must also be made in the record structs below and in Register.
        foreach (var method in service.Methods)
            source.Line("[Inject]").Line($"public IPublisher<{events}.{method.Name}MessageEvent>? {method.Name}Publisher {{ get; set; }}").Line();
        Identity(source, service, "override ");
        Filters(source, service);
        source.Line("public override void OnCreateStub() => StubImpl!.OnCreateStub();").Line();
        var kept = service.Methods.Where(m => m.Kept).Select(m => m.Id).ToList();
        // Without kept methods no override is written and the base class decides. Otherwise the
        // result is false for just the kept ids.
        if (kept.Count > 0)
            source.Line($"public override bool IsAutoRecycle(uint methodId) => !({IsAny(kept)});").Line();

        // Method ids must be unique within a service: a repeated one gives this switch and the one
        // in Dispatch a second arm for the same value, and the generated file does not compile. A
        // method without the id option counts as 0.
        source.Line("public override string GetMethodName(uint methodId) => methodId switch").Line("{");
        foreach (var method in service.Methods)
            source.Line($"0x{method.Id:x} => \"{name}::{method.Name}\",");
        source.Line($"_ => \"{name}::UndefinedMethod\",").Line("};").Line();

        Rent(source, "RentRequest", service.Methods.Where(m => m.Request != Nothing).Select(m => (m.Id, proto.Message(m.Request))));
        source.Line().Line("protected override void Dispatch(IStubCall call)").Line("{").Line("switch (call.GetMethodId())").Line("{");
        foreach (var method in service.Methods)
        {
            source.Line($"case 0x{method.Id:x}:").Line("{");
            // Nothing has no class to cast to, so the handler receives the call alone.
            if (method.Request == Nothing)
            {
                source.Line($"StubImpl!.{method.Name}(call);");
            }
            else
            {
                // The same list feeds handler and event, in the order of the field numbers. The
                // handler runs first and must be present, while the publisher may be null.
                var fields = Fields(method, proto).Select(f => $"message.{f.Name}").ToList();
                source.Line($"var message = ({proto.Message(method.Request).Type})call.GetCallMsg()!;")
                    .Line($"StubImpl!.{method.Name}({string.Join(", ", fields.Prepend("call"))});")
                    .Line($"{method.Name}Publisher?.Publish(new({string.Join(", ", fields)}));");
            }
            source.Line("break;").Line("}");
        }
        source.Line("}").Line("}").Line("}").Line();

        // The factory holds a delegate instead of a stub, so the stub is resolved only when Create
        // is called.
        source.Line($"public sealed class {name}StubFactory(System.Func<{name}Stub> creator) : IStubFactory").Line("{");
        Identity(source, service, "");
        source.Line("public IStub Create() => creator();").Line("}").Line();

        source.Line($"namespace {events}").Line("{");
        foreach (var method in service.Methods)
            source.Line($"public record struct {method.Name}MessageEvent({string.Join(", ", Fields(method, proto).Select(f => $"{Nullable(f)} {f.Name}"))});");
        return source.Line("}").Line("}").ToString();
    }

    /// <summary>
    /// The suffix alone decides between stub and proxy, for the files as well as for the
    /// registration. Renaming a service can thus switch its whole generated form.
    /// </summary>
    static bool IsStub(ProtoService service) => service.Name.EndsWith("Ntf");

    static string Register(ProtoSchema proto)
    {
        var source = Usings("Zservice").Line("public static partial class ServiceRegister").Line("{")
            .Line("/// <summary>Registers everything of the services but the handlers of their notifications, which live above.</summary>")
            .Line("public static void RegisterAll(IContainerBuilder builder, TiderunOptions options)").Line("{");
        // Sorting by name keeps the output independent of the order in which the schema lists the
        // services.
        foreach (var service in proto.Services.OrderBy(s => s.Name, StringComparer.Ordinal))
        {
            var name = service.Name;
            if (!IsStub(service))
            {
                source.Line($"builder.Register(typeof(Zproxy.{name}Proxy), Lifetime.Singleton).As(typeof(Zproxy.I{name}Proxy));")
                    .Line($"builder.Register(typeof(Zproxy.{name}ProxyFactory), Lifetime.Singleton).As(typeof(IProxyFactory));");
                continue;
            }
            source.Line($"builder.RegisterFactory(scope => new {name}StubFactory(scope.Resolve<{name}Stub>), Lifetime.Singleton).As(typeof(IStubFactory));")
                .Line($"builder.Register(typeof({name}Stub), Lifetime.Singleton);");
            foreach (var method in service.Methods)
                source.Line($"builder.RegisterBroker<{name}Events.{method.Name}MessageEvent>(options);");
        }
        return source.Line("}").Line("}").Line("}").ToString();
    }

    /// <summary>
    /// Leaves the brace of the namespace open; the caller has to close it with its last line.
    /// </summary>
    static Source Usings(string scope)
    {
        var source = new Source();
        foreach (var name in new[] { "Quilmet.ZRpc", "Tiderun", "Tiderun.Container", "VeltEngine", "VeltEngine.Container", "Zproto" })
            source.Line($"using {name};");
        return source.Line().Line($"namespace {scope}").Line("{");
    }

    /// <summary>
    /// The modifier brings its own trailing space: "override " for classes with a base class, empty
    /// for factories, which only implement an interface.
    /// </summary>
    static void Identity(Source source, ProtoService service, string modifier) =>
        source.Line($"public {modifier}ulong Uuid() => {service.Uuid};").Line().Line($"public {modifier}string Name() => \"{service.Name}\";").Line();

    static void Filters(Source source, ProtoService service)
    {
        source.Line($"public override bool ForCs(uint methodId) => {IsAny(service.Methods.Select(m => m.Id))};").Line();
        source.Line($"public override bool ForLua(uint methodId) => {IsAny(ScriptIds(service))};").Line();
    }

    static void Rent(Source source, string operation, IEnumerable<(uint Id, ProtoMessage Message)> messages)
    {
        source.Line($"protected override IBufferMessage? {operation}(uint methodId) => methodId switch").Line("{");
        foreach (var (id, message) in messages)
            source.Line($"0x{id:x} => {message.Type}.Rent(),");
        source.Line("_ => null,").Line("};");
    }

    /// <summary>
    /// Reads the script_ids option: hexadecimal ids or inclusive ranges, separated by blanks and
    /// without 0x, which HexNumber does not accept. For example "1-3 a" yields 1, 2, 3 and 10. A
    /// single id is its own first and last end. Without the option nothing is yielded and ForLua
    /// becomes false.
    /// </summary>
    static IEnumerable<uint> ScriptIds(ProtoService service)
    {
        foreach (var range in service.Options.GetValueOrDefault("script_ids", "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var ends = range.Split('-').Select(end => uint.Parse(end, NumberStyles.HexNumber)).ToArray();
            for (var id = ends[0]; id <= ends[^1]; id++)
                yield return id;
        }
    }

    /// <summary>
    /// An empty set has no pattern, and "methodId is " with nothing after it would not compile,
    /// hence the constant.
    /// </summary>
    static string IsAny(IEnumerable<uint> ids) => AnyOf(ids) is { Length: > 0 } pattern ? "methodId is " + pattern : "false";

    /// <summary>A pattern over the ids in runs, from which the compiler makes a search.</summary>
    public static string AnyOf(IEnumerable<uint> ids)
    {
        var runs = new List<(uint First, uint Last)>();
        foreach (var id in ids.Order())
        {
            // Sorted input lets one comparison with the last run suffice: an id that repeats its
            // end or follows it directly extends it, any other starts a new run. The ids 7, 1, 3,
            // 2, 3 give (>= 0x1 and <= 0x3) or 0x7.
            if (runs.Count > 0 && runs[^1].Last + 1 >= id)
                runs[^1] = (runs[^1].First, id);
            else
                runs.Add((id, id));
        }
        return string.Join(" or ", runs.Select(r => r.First == r.Last ? $"0x{r.First:x}" : $"(>= 0x{r.First:x} and <= 0x{r.Last:x})"));
    }

    static IEnumerable<ProtoField> Fields(ProtoMethod method, ProtoSchema proto) =>
        method.Request == Nothing ? [] : proto.Message(method.Request).Fields;

    /// <summary>
    /// Only a single field of a pooled message class may be null. Lists, maps, inline values,
    /// numbers, texts and enumerations keep their plain type. Kind is set by ProtoField.Resolve, so
    /// the schema must have been resolved before.
    /// </summary>
    static string Nullable(ProtoField field) => field.IsSingle && field.Kind == ProtoKind.Message ? field.Member + "?" : field.Member;

    /// <summary>
    /// Lowers just the first letter, PlayerId giving playerId, before Source.Name turns it into the
    /// identifier. Signature and Operation both use this, so the assignments match the parameters.
    /// </summary>
    static string Argument(ProtoField field) => Source.Name(char.ToLowerInvariant(field.Name[0]) + field.Name[1..]);

    static string Parameter(ProtoField field) => $"{Nullable(field)} {Argument(field)}";
}
