/*
 * Holds the dependencies between the client's folders to the order in the README. The test reads
 * the compiled client with its debug symbols, gives each type the index of its folder in that
 * order, and fails on a use that points from a lower index to a higher one. Uses lists what a type
 * and its code refer to, Named reads this from single instructions, and Parts takes composed types
 * apart, so that plain names remain to be looked up.
 */
using System.Text.RegularExpressions;
using Mono.Cecil;
using Tests.Content;

namespace Tests.Game;

/// <summary>The folders of the client stand one upon the other, in the order that the README names.</summary>
public partial class AreaTests
{
    /// <summary>
    /// The separator at the end lets the rest of a source path begin with the name of its area.
    /// </summary>
    private static readonly string Client = Path.Combine(Texts.Root, "client") + Path.DirectorySeparatorChar;

    [Fact]
    public void An_area_rests_only_on_those_before_it()
    {
        var row = File.ReadLines(Path.Combine(Texts.Root, "README.md")).Single(line => line.StartsWith("| `client/`"));
        var order = Folder().Matches(row).Select(folder => folder.Value).ToList();
        var areas = Directory.GetDirectories(Client).Select(Path.GetFileName).Except(["bin", "obj"]);
        Assert.Empty(areas.Except(order)); // a new area takes its place in the README

        using var game = ModuleDefinition.ReadModule(typeof(Quillmere.Area).Assembly.Location, new() { ReadSymbols = true });
        var types = game.Types.SelectMany(WithNested).ToArray();
        var written = Declared();
        // The debug symbols decide first, then the sources by simple name, cut before the backtick
        // of a generic type. What neither knows gets -1.
        var homes = types.ToDictionary(type => type.FullName, type => AreaOf(type) ?? written.GetValueOrDefault(type.Name.Split('`')[0], -1));
        // These two known homes show that paths and symbols are really matched; with -1 everywhere
        // no breach could be found.
        Assert.Equal(order.IndexOf("Shell"), homes["I18N"]);
        Assert.Equal(order.IndexOf("Game"), homes["QM.SceneManagement.MainScene"]);
        // A method counts for the area its own code lies in, otherwise the home of its type does.
        // With user 1 and home 2 there is a breach, with 2 and 1 there is none; a home of -1, as
        // for library types, cannot be one.
        var breaches =
            from type in types
            from use in Uses(type)
            let user = use.By is { } method && AreaOf(method) is { } own ? own : homes[type.FullName]
            from used in Parts(use.Type)
            let home = homes.GetValueOrDefault(used.FullName, -1)
            where user >= 0 && user < home
            select $"{order[user]} knows {order[home]}: {type.Name} uses {used.Name}";
        Assert.Empty(breaches.Distinct());

        // Null means that no code was found under the client folder. Min skips nulls and gives
        // null when nothing else is left, which sends the caller to the declared names.
        int? AreaOf(object part) => part switch
        {
            MethodDefinition method => (
                from point in method.DebugInformation.SequencePoints
                where point.Document.Url.StartsWith(Client)
                select (int?)order.IndexOf(point.Document.Url[Client.Length..].Split(Path.DirectorySeparatorChar)[0])).FirstOrDefault(),
            // Parts of one class may lie in several areas: all may use the lowest.
            TypeDefinition type => WithNested(type).SelectMany(t => t.Methods).Select(AreaOf).Min(),
            _ => null,
        };

        // What has no code of its own, like an interface, is found by its name.
        Dictionary<string, int> Declared() => (
            from area in order.Index()
            where Directory.Exists(Client + area.Item)
            from file in Directory.GetFiles(Client + area.Item, "*.cs", SearchOption.AllDirectories)
            from Match declared in Declaration().Matches(File.ReadAllText(file))
            group area.Index by declared.Groups["name"].Value).ToDictionary(places => places.Key, places => places.Min());
    }

    private static IEnumerable<TypeDefinition> WithNested(TypeDefinition type) => type.NestedTypes.SelectMany(WithNested).Prepend(type);

    private static IEnumerable<(MethodDefinition? By, TypeReference? Type)> Uses(TypeDefinition type) =>
    [
        .. from used in (TypeReference?[])[type.BaseType, .. type.Interfaces.Select(i => i.InterfaceType), .. type.Fields.Select(field => field.FieldType)]
           select (null as MethodDefinition, used),
        .. from method in type.Methods
           let steps = method.HasBody ? method.Body.Instructions.SelectMany(step => Named(step.Operand)) : []
           from used in (TypeReference[])[method.ReturnType, .. method.Parameters.Select(taken => taken.ParameterType), .. steps]
           select (method, used),
    ];

    /// <summary>
    /// The order of the cases matters: types and generic methods are member references too, and the
    /// third case would lose the type arguments.
    /// </summary>
    private static IEnumerable<TypeReference> Named(object operand) => operand switch
    {
        TypeReference type => [type],
        GenericInstanceMethod method => [method.DeclaringType, .. method.GenericArguments],
        MemberReference member => [member.DeclaringType],
        _ => [],
    };

    /// <summary>
    /// A generic type is itself a TypeSpecification, so it must come first to keep its arguments.
    /// List&lt;Foo[]&gt; gives List and Foo.
    /// </summary>
    private static IEnumerable<TypeReference> Parts(TypeReference? type) => type switch
    {
        null => [],
        GenericInstanceType generic => generic.GenericArguments.SelectMany(Parts).Prepend(generic.ElementType),
        TypeSpecification made => Parts(made.ElementType),
        _ => [type],
    };

    [GeneratedRegex(@"(?<=`)[A-Z]\w+")]
    private static partial Regex Folder();

    /// <summary>
    /// For a delegate the return type is skipped: "delegate Task&lt;int&gt; Load" yields Load.
    /// </summary>
    [GeneratedRegex(@"\b(class|interface|struct|enum|record|delegate [\w<>?\[\]]+) (?<name>\w+)")]
    private static partial Regex Declaration();
}
