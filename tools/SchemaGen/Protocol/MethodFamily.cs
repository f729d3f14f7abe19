using System.Text.Json.Nodes;

namespace SchemaGen;

/// <summary>Names of all services and methods, by which developers see what is sent. The argument is a folder with services of the scripts.</summary>
static class MethodFamily
{
    const string Nothing = "Nothing", File = "assets/bin/datas/lua_methods_info_4_inspect.json";

    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var proto = ProtoSchema.Read(schema);
        foreach (var folder in arguments)
            foreach (var file in Directory.GetFiles(Path.Combine(schema, folder), "*.proto").Order(StringComparer.Ordinal))
                new ProtoParser(file).ParseInto(proto);

        // Messages of one name in two packages belong to different services; the full name decides where it is given.
        var messages = proto.AllMessages.ToLookup(message => message.Name);
        var names = new JsonObject();
        var root = new JsonObject { ["services"] = names };
        foreach (var service in proto.Services.OrderBy(service => service.Uuid))
        {
            names[service.Uuid.ToString()] = service.Name;
            root[service.Uuid.ToString()] = new JsonObject
            {
                ["name"] = service.Name,
                ["methods"] = new JsonArray([.. service.Methods.Select(Method)]),
            };
        }
        output.WriteData(File, root.ToJsonString());

        JsonNode Method(ProtoMethod method)
        {
            var request = method.Request.TrimStart('.');
            var found = messages[request[(request.LastIndexOf('.') + 1)..]];
            var fields = (found.FirstOrDefault(message => message.FullName == request) ?? found.FirstOrDefault())?.Fields ?? [];
            var parameters = new JsonArray([.. fields.Select(field => new JsonObject { ["name"] = field.Name })]);
            if (!method.OneWay && method.Reply != Nothing)
                parameters.Add(new JsonObject { ["name"] = "cancelToken", ["isToken"] = true });
            var result = new JsonObject { ["index"] = method.Id, ["name"] = method.Name, ["params"] = parameters };
            if (method.Reply != Nothing)
                result["ret"] = method.Reply[(method.Reply.LastIndexOf('.') + 1)..];
            return result;
        }
    }
}
