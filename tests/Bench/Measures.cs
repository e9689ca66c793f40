namespace Tests.Bench;

/// <summary>One line of ./bench. Each class that derives from this is found and taken by itself.</summary>
/// <param name="what">What is measured.</param>
/// <param name="budget">More than this is too much.</param>
public abstract class Measure(string what, double budget, string unit)
{
    public string What => what;
    public double Budget => budget;
    public string Unit => unit;

    public abstract double Take();
}

public static class Measures
{
    /// <summary>Takes those whose class has one of these names, or all.</summary>
    public static int Print(string[] named)
    {
        Console.WriteLine("Most figures are the best of several rounds: other programs only ever make a round slower.");
        Console.WriteLine($"{"",-58}{"measured",16}{"budget",12}");
        var over = 0;
        foreach (var type in typeof(Measures).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Measure)) && !t.IsAbstract).OrderBy(t => t.Name))
        {
            if (named.Length > 0 && !named.Contains(type.Name)) continue;
            var measure = (Measure)Activator.CreateInstance(type)!;
            string taken;
            try
            {
                var value = measure.Take();
                taken = $"{value:0.##} {measure.Unit}";
                if (value > measure.Budget) { over++; taken = "! " + taken; }
            }
            catch (Exception error)
            {
                over++;
                taken = $"failed: {error.Message}";
            }
            Console.WriteLine($"{measure.What,-58}{taken,16}{$"{measure.Budget:0.##} {measure.Unit}",12}");
        }
        return over == 0 ? 0 : 1;
    }
}

/// <summary>Other programs only ever make it slower.</summary>
internal static class Best
{
    public static double Of(int times, Func<double> take) => Enumerable.Range(0, times).Min(_ => take());
}
