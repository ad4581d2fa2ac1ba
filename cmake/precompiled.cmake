# One precompiled header of standard headers. It is made by hand, because CMake's own is named by its
# absolute path, which no other clone finds in the cache; ccache takes the .sum file for its contents.
set(precompiled ${CMAKE_BINARY_DIR}/standard.pch)
set(standard_headers ${CMAKE_SOURCE_DIR}/cmake/standard.h)

function(precompile name)
  set(output ${CMAKE_BINARY_DIR}/${name}.pch)
  add_custom_command(
    OUTPUT ${output} DEPENDS ${standard_headers} VERBATIM
    COMMAND ${CMAKE_CXX_COMPILER} ${compile_flags} ${optimise_flags} ${ARGN} -fpch-instantiate-templates
            -x c++-header ${standard_headers} -o ${output}
    COMMAND sh -c [[(cat "$1"; echo "$2"; "$3" --version) | sha1sum > "$4"]]
            sum ${standard_headers} "${optimise_flags} ${ARGN}" ${CMAKE_CXX_COMPILER} ${output}.sum)
  add_custom_target(${name}_header DEPENDS ${output})
endfunction()
precompile(standard)
precompile(standard_fast -O2)

function(use_precompiled target)
  get_target_property(options ${target} COMPILE_OPTIONS)
  set(name standard)
  if("-O2" IN_LIST options)
    set(name standard_fast)
  endif()
  add_dependencies(${target} ${name}_header)
  target_compile_options(${target} PRIVATE "SHELL:-include-pch ${name}.pch")
endfunction()
