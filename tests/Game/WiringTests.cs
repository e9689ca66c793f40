using Mono.Cecil;
using Mono.Cecil.Cil;
using UI;

namespace Tests.Game;

/// <summary>Who asks for a part of the interface by a wrong id, or by a type that nobody has registered, makes a dead button.</summary>
public class WiringTests
{
    [Fact]
    public void Every_part_that_is_asked_for_is_there()
    {
        using var game = ModuleDefinition.ReadModule(typeof(UIManager).Assembly.Location);
        var steps = (
            from type in game.GetTypes()
            from method in type.Methods
            where method.HasBody && type.Name != nameof(UIManager)
            from step in method.Body.Instructions
            where step.Operand is MethodReference
            select (By: type, Step: step, Called: (MethodReference)step.Operand)).ToArray();

        var provided = steps.Where(s => s.Called.Name == "set_Id" && s.Called.DeclaringType.Name == nameof(UIComponent))
            .SelectMany(s => new[] { Text(s.Step.Previous), Maker(s.Step) })
            .Concat(steps.Where(s => s.Called.Name == nameof(UIDialog.AddChild)).Select(s => Kind(s.Called)))
            .OfType<string>().ToHashSet();
        var calls = steps.Where(s => s.Called.DeclaringType.Name == nameof(UIManager)).ToLookup(s => s.Called.Parameters.FirstOrDefault()?.ParameterType.Name);
        // Without arguments it is the type that is asked for.
        var asked = calls[null].Select(s => Kind(s.Called)).OfType<string>()
            .Concat(calls["String"].Where(s => s.Called.Name != nameof(UIManager.Register)).Select(s => Text(Argument(s.Step, s.Called)) ?? "by " + s.By.Name))
            // These hand on an id that they were given.
            .Except(["by " + nameof(UIDialog)]).ToHashSet();

        Assert.Contains("settings", provided);
        Assert.Contains(nameof(OuterToggler), asked);
        Assert.Empty(asked.Except(provided));
    }

    private static string? Text(Instruction step) => step.Operand as string;

    private static string? Kind(MethodReference called) => called is GenericInstanceMethod { GenericArguments: [var kind] } ? kind.Name : null;

    /// <summary>Where the first argument is put in place, when all are plain ones.</summary>
    private static Instruction Argument(Instruction call, MethodReference called)
    {
        for (var i = 0; i < called.Parameters.Count; i++) call = call.Previous;
        return call;
    }

    /// <summary>The type of the part whose id is set here.</summary>
    private static string? Maker(Instruction? step)
    {
        while (step != null && !(step.OpCode == OpCodes.Newobj && IsPart(((MethodReference)step.Operand).DeclaringType))) step = step.Previous;
        return (step?.Operand as MethodReference)?.DeclaringType.Name;
    }

    private static bool IsPart(TypeReference? type) => type != null && (type.Name == nameof(UIComponent) || IsPart(type.Resolve()?.BaseType));
}
