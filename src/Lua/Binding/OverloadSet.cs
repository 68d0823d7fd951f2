using System.Reflection;

namespace Lua;

/// <summary>
/// Methods of the same name. A call goes to the overload whose parameters fit the script's arguments best; in a
/// tie, to the one declared first.
/// </summary>
internal sealed class OverloadSet(IEnumerable<MethodBase> methods)
{
    private readonly OverloadCandidate[] candidates = [.. methods.Select(m => new OverloadCandidate(m))];

    public int Call(LuaState state)
    {
        var count = state.ArgumentCount;
        OverloadCandidate? best = null;
        var bestFit = 0;
        foreach (var candidate in candidates)
        {
            var fit = candidate.Fit(state, count);
            if (fit > bestFit)
                (best, bestFit) = (candidate, fit);
        }
        return best is null
            ? throw new ScriptException($"no overload accepts these {count} arguments")
            : best.Body(state);
    }

    private sealed class OverloadCandidate
    {
        private readonly MethodBase method;
        private readonly ILuaValueConverter?[] arguments;
        private readonly int requiredCount;
        private readonly bool hasParamsArray;
        private HostFunctionBody? body;

        public OverloadCandidate(MethodBase method)
        {
            this.method = method;
            var parameters = method.GetParameters();
            hasParamsArray = parameters.Any(TakesRest);
            var converters = parameters.Select(p => p.IsOut || TakesRest(p) ? null : ConverterOf(p.ParameterType)).ToList();
            if (!method.IsStatic && !method.IsConstructor)
                converters.Insert(0, ConverterOf(method.DeclaringType!));
            arguments = [.. converters];
            requiredCount = arguments.Length - parameters.Reverse().TakeWhile(p => p.IsOptional || p.IsOut || TakesRest(p)).Count();
        }

        public HostFunctionBody Body => body ??= ScriptBindingCompiler.CompileCall(method);

        /// <summary>
        /// Rates how well the script's <paramref name="count"/> arguments fit this overload: higher is better, and 0 means that it cannot
        /// be called with them. The rating is 1 plus the sum of the arguments' <see cref="LuaConversionFit"/>.
        /// </summary>
        public int Fit(LuaState state, int count)
        {
            if (count < requiredCount || (count > arguments.Length && !hasParamsArray))
                return 0;
            var sum = 1;
            for (var i = 0; i < arguments.Length && i < count; i++)
            {
                var fit = arguments[i]?.Fit(state, i + 1) ?? LuaConversionFit.Lossy;
                if (fit == LuaConversionFit.None)
                    return 0;
                sum += (int)fit;
            }
            return sum;
        }

        private static bool TakesRest(ParameterInfo parameter) => parameter.IsDefined(typeof(ParamArrayAttribute));

        private static ILuaValueConverter ConverterOf(Type type) =>
            LuaValueConverterFactory.For(type.IsByRef ? type.GetElementType()! : type);
    }
}
