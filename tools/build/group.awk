# group.awk -v limit=N HEADERS SOURCES: puts sources that can be compiled as one into groups of up to N, and prints the
# number of the group of each, 0 for one that has to be alone. What a source keeps to itself in a namespace without a
# name is mentioned by no other one of its group, so that all mean the same as alone.
FNR == 1 {
    Place()
    file = FILENAME
    isHeader = file ~ /\.h$/
    isOwn = isHeader
    statement = ""
}
!isHeader {
    count = split($0, parts, /[^A-Za-z0-9_]+/)
    for (i = 1; i <= count; ++i) words[parts[i]]
}
/^(using (namespace|enum)|#define)/ { setting = setting $0; next }
/^namespace \{/ { isOwn = 1; next }
/^} \/\/ namespace$/ { isOwn = isHeader; next }
isOwn && /^[A-Za-z_[]/ && !/^(template|requires|public|protected|private)/ { statement = " " }
statement != "" {
    sub(/ *\/\/.*/, "")
    statement = statement " " $0
    if (/[;{}]$/) {
        Note(statement)
        statement = ""
    }
}
END { Place() }

# The names that it declares: two in "constexpr int a = 1, b{2};".
function Note(statement,   count, parts, i, name) {
    gsub(/"[^"]*"|\[\[[a-z_]+\]\]| final/, "", statement)
    while (gsub(/<[^<>]*>|\([^()]*\)|\{[^{}]*\}/, "", statement)) {}
    sub(/ :[^:].*/, "", statement)
    count = split(statement, parts, ",")
    for (i = 1; i <= count; ++i) {
        sub(/ *([[({;=].*)?$/, "", parts[i])
        if (!match(parts[i], /[ *&][A-Za-z0-9_]+$/)) continue
        name = substr(parts[i], RSTART + 1)
        if (isHeader) shared[name]
        else own[name]
    }
}

function Place(   group, name) {
    if (file != "" && !isHeader) {
        group = 1
        for (name in own) if (name in shared) group = 0 # else it would see a header that it doesn't include
        if (group) while (!Fits(group)) ++group
        ++sizes[group]
        settings[group] = setting
        for (name in own) kept[group, name]
        for (name in words) mentioned[group, name]
        print group
    }
    split("", own)
    split("", words)
    setting = ""
}

function Fits(group,   name) {
    if (!sizes[group]) return 1
    if (sizes[group] >= limit || settings[group] != setting) return 0
    for (name in own) if ((group, name) in mentioned) return 0
    for (name in words) if ((group, name) in kept) return 0
    return 1
}
