/*
 * Reports functions that a supported browser lacks, as a lint rule with type information. The
 * supported browsers come from browserslist and are cut down once, on loading, to the oldest
 * version of each. For every plain member access and every call or `new` of a bare name, the rule
 * gathers the places where the compatibility data may describe it. The first place with a record
 * is compared with those oldest versions, and any browser that falls short is named in the report.
 */
import features from '@mdn/browser-compat-data' with { type: 'json' };
import browserslist from 'browserslist';

const { api, javascript } = features;
/** Safari on a desk has what it has on a phone, but for touches. */
const NAMES = { chrome: 'chrome', edge: 'edge', firefox: 'firefox', ios_saf: 'safari_ios' };

/** The first version of each browser that .browserslistrc names. */
const oldest = new Map();
for (const browser of browserslist()) {
  const [name, version] = browser.split(' ');
  // `ios_saf 16.4-16.5` gives 16.4, the lower end of the range. Browsers without an entry in NAMES
  // are passed over.
  if (NAMES[name]) oldest.set(NAMES[name], Math.min(oldest.get(NAMES[name]) ?? Infinity, parseFloat(version)));
}

function withoutIt(feature) {
  return [...oldest].filter(([browser, version]) => {
    const support = [feature.__compat.support[browser]].flat().find((one) => one && !one.flags);
    // With no version, or `false`, parseFloat gives NaN, and no comparison with NaN holds: so
    // unknown support counts as missing. `≤79` is read as 79.
    return !(parseFloat(String(support?.version_added).replace('≤', '')) <= version);
  });
}

/** Functions that a supported browser lacks; the compiler's own libraries know only the newest browsers. */
export const browserSupport = {
  create(context) {
    const { program, getSymbolAtLocation, getTypeAtLocation } = context.sourceCode.parserServices;
    const isBrowsers = (node) =>
      getSymbolAtLocation(node)?.declarations?.some((place) =>
        program.isSourceFileDefaultLibrary(place.getSourceFile()),
      );
    // The data lists a member under the interface that declares it: `closest` of an
    // HTMLInputElement is found only at Element.
    const lineage = (type) => [type.symbol?.name, ...(type.getBaseTypes?.() ?? []).flatMap(lineage)];

    function check(node, places) {
      const feature = places.find((place) => place?.__compat);
      const browsers = feature ? withoutIt(feature).map((browser) => browser.join(' ')) : [];
      if (browsers.length > 0) context.report({ node, message: `${node.name} is missing in ${browsers.join(', ')}.` });
    }

    return {
      'MemberExpression[computed=false]'({ object, property }) {
        if (!isBrowsers(property)) return;
        // The written name finds statics: `URL.canParse` is at `api.URL.canParse_static`.
        const owners = [object.name ?? object.property?.name, ...lineage(getTypeAtLocation(object))];
        const parts = owners.flatMap((owner) => [
          api[owner]?.[`${property.name}_static`],
          api[owner]?.[property.name],
          javascript.builtins[owner]?.[property.name],
        ]);
        check(property, parts);
      },
      ':matches(CallExpression, NewExpression) > Identifier.callee'(node) {
        if (isBrowsers(node)) check(node, [api[node.name], api.Window[node.name], javascript.builtins[node.name]]);
      },
    };
  },
};
